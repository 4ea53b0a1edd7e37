"""What skills are made of, in the words their designers use.

A part is the asset that the game reads. `per(1, 2, 3)` stands wherever a value differs between the
levels of a skill, `from_level(3, part)` for what a level brings.
"""
import copy
import functools
import importlib
import math
import pathlib
import string


class per:
    def __init__(self, *values):
        self.values = values

    def each(self, change):
        """The same with other values, for numbers that the game reads in another form."""
        return per(*map(change, self.values))

    def __neg__(self):
        return self.each(lambda value: -value)


# What a number in a text is followed by, as text keys.
UNITS = {"": "{}", "×": "{} ×", "s": "{{UI_TIME_S:{}}}", "every s": "{{UI_EVERY_SECONDS:{}}}",
         "every hits": "{{UI_EVERY_HITS:{}}}", "cells": "{{UI_CELLS:{}}}", "%": "{{UI_PERCENT:{}}}",
         "+%": "+{{UI_PERCENT:{}}}", "-%": "-{{UI_PERCENT:{}}}", "% attack": "{{UI_PERCENT_ATTACK:{}}}", "% health": "{{UI_PERCENT_HEALTH:{}}}",
         "% hero's health": "{{UI_PERCENT_HERO_HEALTH:{}}}", "% target's health": "{{UI_PERCENT_TARGET_HEALTH:{}}}",
         "+% defence": "{{UI_MORE_DEFENSE:{}}}"}
UNITS |= {f"{unit} a {each}".strip(): f"{UNITS[unit]} {{{{UI_PER_{each.upper()}}}}}"
          for unit in ("", "%", "+%", "% attack", "% health") for each in ("hit", "second")}
# Before any unit, "≤" marks the most that can happen, and "≥" the least.
UNITS |= {sign + unit: sign + "\N{NO-BREAK SPACE}" + text for sign in "≤≥" for unit, text in UNITS.items()}


class say(per):
    """Values that the skill's text tells, too: `hurt(say("% attack", 140, 160, 160))`. The text of a level ends with
    those that are new there or have changed. `at`: the only levels that tell them."""
    def __init__(self, unit, *values, at=(1, 2, 3), factor=1):
        super().__init__(*values)
        self.at, self.said = at, [value and UNITS[unit].format(f"{abs(value) * factor:g}") for value in values]

    def each(self, change):
        other = copy.copy(self)
        other.values = tuple(map(change, self.values))
        return other

    def at_level(self, level):
        """What the text tells, or nothing."""
        return self.said[min(level, len(self.said)) - 1]


def say_share(unit, *values, **rest):
    """The same for numbers that the game reads as shares: 0.4 is told as 40%."""
    return say(unit, *values, factor=100, **rest)


class from_level:
    def __init__(self, level, part):
        self.level, self.part = level, part


NOTHING = object()
# Stands for the tag of damage and healing by an ultimate, because some skills react to this tag. `at_level` fills it in
# for the steps of ultimates, except in parts that have a tag of their own. Heroes' ability classes don't get it: most
# of them report their hits themselves, and for the others the skill file names the tag.
OF_ULTIMATE = object()

skills = {}
singles = {}
signatures = {}
artifacts = {}


def read_sources():
    """Fills skills, singles and signatures from the folders beside this file, a source for each hero."""
    for source in sorted(pathlib.Path(__file__).parent.glob("*/*.py")):
        importlib.import_module(f"skills.{source.parent.name}.{source.stem}")


def skill(name, use, *steps):
    """A skill of a hero: its name, when and how it is used, and what happens then: steps, or one asset of an ability
    class of the hero's own, such as `asset("KhaAbility1", TimeIgnoreDamaged=per(3, 4, 4))`."""
    assert name not in skills, f"{name} is defined twice"
    skills[name] = use, steps


def named(name, part):
    """An asset without levels that the game finds by its name. Returns a reference that other parts may hold."""
    assert name not in singles, f"{name} is defined twice"
    singles[name] = part
    return {"$ref": f"Skills/{name}"}


def at_level(part, level, tag=None):
    """The part as one level of the skill has it."""
    if part is OF_ULTIMATE:
        return tag
    if isinstance(part, per):
        return at_level(part.values[min(level, len(part.values)) - 1], level, tag)
    if isinstance(part, from_level):
        return at_level(part.part, level, tag) if level >= part.level else NOTHING
    if isinstance(part, dict):
        tag = tag if part.get("_Tag", OF_ULTIMATE) is OF_ULTIMATE else None
        settled = {key: at_level(value, level, tag) for key, value in part.items()}
        return {key: value for key, value in settled.items() if value is not NOTHING and value is not None}
    if isinstance(part, (list, tuple)):
        settled = [at_level(each, level, tag) for each in part]
        return [each for each in settled if each is not NOTHING]
    return part


def sayings(part, level):
    """The numbers of a part that texts tell."""
    if isinstance(part, say):
        yield part
    elif isinstance(part, per):
        yield from sayings(part.values[min(level, len(part.values)) - 1], level)
    elif isinstance(part, from_level) and level >= part.level:
        yield from sayings(part.part, level)
    elif isinstance(part, (dict, list, tuple)):
        for each in part.values() if isinstance(part, dict) else part:
            yield from sayings(each, level)


def numbers(part, level=1):
    """What the text of one level tells of a part: the numbers that are new or have changed."""
    before, now = ({id(each): each.at_level(at) for each in sayings(part, at) if at in each.at}
                   for at in (level - 1, level))
    told = dict.fromkeys(text for each, text in now.items() if text and text != before.get(each))
    return ", ".join(told).replace("×, ", "× ").removesuffix(" ×")


def spread(part):
    """Makes effects on the ground as large as the area that their step reaches, and lets fields stay as long as the
    step works."""
    if isinstance(part, list):
        for each in part:
            spread(each)
    if not isinstance(part, dict):
        return part
    area = part.get("targetFinder") or part.get("FindCharacter") or {}
    if isinstance(area, dict) and area.get("$type") != "UnitTerm" and area.get("Range", 99) <= 7:
        reach = 2 * area["Range"] + 1
        width = reach * math.tan(math.radians(min(area.get("Angle", 90), 170) / 2))
        acts = [act for act in part.get("Actions", []) if isinstance(act, dict)]
        seconds = max([part.get("TotalTime", 0)] + [act.get("TimeExists", 0) for act in acts])
        for shown in part.values():
            name = shown.get("VfxName", "") if isinstance(shown, dict) else ""
            if name.endswith(("Burst", "Wave", "Field")):
                shown.setdefault("Scale", [round(width, 2), 1, reach])
            if name.endswith("Field") and seconds:
                shown["Duration"] = seconds
    for each in part.values():
        spread(each)
    return part


def asset(kind, **members):
    return {"$type": kind, **members}


def effect(name, seconds=1, **members):
    """What is seen. Without art of its own an effect looks as its name says: FireHit, FrostBurst, HolyWave (ahead),
    PoisonField (stays), FireBurn, FireSparks (also a trail), ShieldHoly, HolyHeal, EnemyRage, HolyLine,
    ArrowProjectile."""
    return dict(VfxName=name, Duration=seconds, **members) if name else None


def tint(name, color):
    """Another colour for the whole unit, for as long as its skill says."""
    return dict(materialChanges=[dict(newMaterial=dict(name=name, colors={"_Color": color}))])


def enrage():
    """Makes a boss strike harder, the more damage it has taken. When the damage reaches a number in `bounds`, its rage
    has the level at the same place in `levels`. Between two bounds the level rises evenly."""
    bounds = [0, 5_000, 80_000, 405_000, 1_280_000, 3_125_000, 12_005_000, 50_000_000, 253_125_000, 800_000_000]
    levels = [0, 2, 5, 9, 14, 20, 28, 36, 44, 50]
    steps = [(bounds[k + 1] - bounds[k]) // (levels[k + 1] - levels[k]) for k in range(len(levels) - 1)]
    return asset("EnrageAbility", Factor=0.05, DamageMilestone=bounds, EnrageMilestone=levels[:-1],
                 DamageDealtToReachNextEnrage=[0] + steps)


# --- On whom

def around(cells, whom="Enemies"):
    return asset("AOETerm", Range=cells, relationShip=whom)


def ahead(cells, degrees=120):
    return asset("ConeTerm", Range=cells, Angle=degrees, relationShip="Enemies")


def chosen(which, count=1, whom="Enemies", cells=9999):
    """LowestHP, HighestAttackDamage, AttackTarget, RandomHero, Nearest, ..."""
    return asset("UnitTerm", typeFinder=which, Amount=count, relationShip=whom, Range=cells)


SELF = asset("ItSelfTerm")
TARGET = chosen("AttackTarget")
ALLIES = around(7, "MyForce")


# --- What happens to them

def hurt(percent, kind="Magical", vfx="MagicHit", Tag=OF_ULTIMATE, **members):
    """A percent of the caster's attack damage. To heal the caster, too, add `nearby(SELF, heal(...))`."""
    return asset("CreateDamage", PercentBasedOnCasterAttribute=percent, damageType=kind,
                 EffectAtTarget=effect(vfx, IsDirection=True), **members, Tag=Tag)


def hurt_critically(percent, kind="Physical", chance=None, vfx="SlashHit", **members):
    """The same, and critical as often as the caster's blows are, or with a chance of its own."""
    return hurt(percent, kind, vfx=vfx, UseSetting=chance is not None, PercentCriticalRate=chance,
                **members) | {"$type": "CreateDamageHasCriticalPercent"}


def state(name, seconds, vfx=None, **members):
    return asset("BuffHardCC", HardProperties=[dict(PropertiesName=name, valueModify=dict(TotalTime=seconds))],
                 EffectAtTarget=effect(vfx), **members)


def stun(seconds):
    return state("Stun", seconds)


# Most units have nothing of these, so a percent of what they have would be nothing, too.
PLAIN_NUMBERS = {"PercentDecreaseDamge", "LifeLeech", "Evasion", "PercentHealingIsAmplified"}


def change(stat, percent=0, seconds=5, flat=0, good=None, vfx=None, **members):
    """A stat for a while: AttackDamage, AttackSpeed, Defense, MovementSpeed, LifeLeech, ..."""
    if stat in PLAIN_NUMBERS:
        percent, flat = 0, flat or percent
    better = good if good is not None else _sign(percent, flat) > 0
    return asset("ModifierAttribute", TypeBuff="BUFF" if better else "DEBUFF",
                 SoftProperties=[dict(PropertiesName="Modify" + stat,
                                      valueModify=dict(TotalTime=seconds, percent=percent, flatValue=flat))],
                 effectInTarget=effect(vfx), **members)


def _sign(*values):
    numbers = [value.values[0] if isinstance(value, per) else value for value in values]
    return sum(numbers)


def fury(amount):
    """Gives the unit some fury at once, or takes it."""
    return asset("ModifierAttribute", PropertiesChanged=[dict(PropertiesName="Fury", NewValue=amount)])


def steal(stat, percent, seconds):
    return asset("StealAttribute", TimeSteal=seconds,
                 SoftProperties=[dict(PropertiesName="Modify" + stat,
                                      valueModify=dict(TotalTime=seconds, percent=-percent))])


def heal(percent_of_attack=0, percent_of_hp=0, basis="Maximum", vfx="HolyHeal"):
    seen = dict(vfxSettings=effect(vfx), isUseSeperateUpdate=True, isMultipleInstance=True)
    return asset("BuffHpBasedOnOwnerHp", PercentHPBasedOnCaserAttackDamage=percent_of_attack,
                 HPPercent=percent_of_hp, _Type=basis, targetEffectSettings=dict(vfxChanges=[seen]) if vfx else None,
                 _Tag=OF_ULTIMATE)


def share(percent):
    """40 as 0.4, for the numbers that the game reads so."""
    return percent.each(share) if isinstance(percent, per) else percent / 100


def burn(percent, seconds, kind="Magical", vfx="FireBurn", wounds=False):
    """A percent of the caster's attack damage every second."""
    return asset("IgniteBurn", IgniteBurned=dict(PercentBasedOnAttack=share(percent), Duration=seconds, Interval=1,
                                                 damageType=kind, IsGrievousWounds=wounds,
                                                 EffectOnVictim=effect(vfx, seconds)))


def bleed(share, seconds):
    return asset("BleedBurn", ardentBurned=dict(PercentAttack=share, Duration=seconds, Interval=1,
                                                damageType="Physical"))


def push(cells, seconds=0.4):
    return asset("KnockBack", Range=cells, Duration=seconds)


def cleanse():
    return asset("RemoveNegativeEffect")


def on_attacks(actions, every=1, times=-1, chance=100, on="OnTarget", vfx=None):
    """What the next normal attacks of a unit carry. The effect shows on the unit until such an attack strikes."""
    return asset("GiveEffectOnNormalAttack", type=on,
                 effect=dict(stack=every, AmountExecuteEffect=times, _PercentApplyEffect=chance, _Acts=actions,
                             _Vfx=effect(vfx)))


def on_skills(action):
    """What the hits of a unit's other skills carry."""
    return asset("ActionReceiveFromAnotherAbility", subAction=action)


def nearby(whom, *actions, **members):
    """Does these actions to the units that `whom` finds around each target. With SELF, the caster gets them."""
    return asset("ActionSubAbility", FindCharacter=whom, **members, subActionsBasedOnTargetBeaviour=list(actions))


def strike_back(action, chance=100):
    """What happens to units that strike this one from nearby."""
    return asset("TakeDameByMeleeAttack", PercentApplyAct=share(chance), SubAct=action)


def when_struck(*actions, chance=100):
    """What happens to the unit itself when it is struck like that."""
    return strike_back(nearby(SELF, *actions), chance)


# --- What lasts: only `last` can start these

LASTING = {}  # the type of each asset, and the function that makes it


def lasting(make):
    """Marks a function whose action goes on by itself."""
    @functools.wraps(make)
    def marked(*values, **named):
        part = make(*values, **named)
        LASTING[part["$type"]] = make.__name__
        return part
    return marked


@lasting
def leap(whom, to="BeHind", seconds=0.35, then=()):
    """The unit flies to a free cell beside another one; what follows happens to that one."""
    place = asset("FindPositionToMove", Range=1, type=to) if isinstance(to, str) else to
    return asset("FlyAction", targetMoveTo=whom, Duration=seconds, poitionToTeleport=place,
                 SubAct=dict(subActionsBasedOnTargetBeaviour=list(then)))


@lasting
def shield(share_of_hp, seconds, kind="All", vfx="ShieldHoly"):
    return asset("ShieldBasedOnMaxHp", PercentBasedOnMaxHP=share_of_hp, TimeExsist=seconds, damageType=kind,
                 EffectOnTarget=effect(vfx, seconds))


@lasting
def healing_shield(percent_of_attack, seconds, percent_healed):
    return asset("ShieldHealByDame", percentBasedOnCasterAttackDamage=percent_of_attack, TimeExsist=seconds,
                 damageType="All", percentHealFromDame=percent_healed, EffectOnTarget=effect("ShieldHeal", seconds))


@lasting
def keep_hurting(percent, seconds, every=1, kind="Magical", vfx="MagicHit"):
    return asset("DoCreateDamage", PercentBasedOnCasterAttribute=percent, Duration=seconds, Interval=every,
                 damageType=kind, EffectAtTarget=effect(vfx))


@lasting
def chain(jumps, actions, wait=0.25, whom="Enemies"):
    """Leaps from the first unit, to which nothing happens, to `jumps` others."""
    leaps = jumps.each(lambda jump: jump + 1) if isinstance(jumps, per) else jumps + 1
    return asset("ActionChained", FindTargetToChain=chosen("Nearby", 14, whom=whom, cells=4), MaxTargetToChain=leaps,
                 CooldownNextTargetInChain=wait, effectChainLine="Chain.Line", actionsToApply=actions)


@lasting
def place(seconds, entering=(), inside=(), ending=(), every=1, ice=False):
    return asset("IceField" if ice else "SummonMagicArena", TimeExists=seconds, Interval=every,
                 BuffsWhenIntoPlace=list(entering), BuffsInplace=list(inside), BuffsWhenComplete=list(ending))


def flying(vfx, seconds=5):
    """What is seen of a projectile, at the height of a chest."""
    chest = [0, 0.8, 0]
    return dict(vfx=effect(vfx, seconds, Offset=chest), Offset=chest)


@lasting
def shot(actions, vfx="MagicProjectile", speed=12, pierces=False, distance=None, every=0, seconds=0):
    """Flies straight at the target, or through all enemies on the way there."""
    flight = dict(Speed=speed, **flying(vfx), IsDestroyWhenHit=not pierces, MaxProjectile=-1,
                  TypesOfCollision="AllEnemies" if pierces else "Target")
    if distance:
        flight |= dict(isUseConstant=True, DistanceConstant=distance)
    return asset("LinearProjectile", rocket=flight, actionWhenHitEnemies=actions, Duration=seconds, Interval=every)


@lasting
def lob(actions, vfx="BoulderProjectile", height=4, every=0, seconds=0):
    return asset("ParabolProjectile", parabols=dict(Height=height, MaxProjectile=-1, **flying(vfx)),
                 actionWhenHitEnemies=actions, Duration=seconds, Interval=every)


@lasting
def soul(*actions):
    """Flies from every unit of these that falls, and does something to the caster."""
    return asset("CreateSoul", projectile=dict(boomerang=dict(Speed=9, TypesOfCollision="TargetAndOwner", vfx=effect("HealProjectile", 5)),
                                               actionWhenHitTeamate=list(actions)))


# --- When

def act(whom, *actions, after=0, every=0, seconds=0, point=None, vfx=None, vfx_there=None, follow=False):
    """Instant actions on the units that `whom` finds: once, or at intervals of `every` until `seconds` are over, which
    include the delay `after`. `follow`: looks for units again each time."""
    for action in at_level(actions, level=3):
        for each in (action, *action.get("subActionsBasedOnTargetBeaviour", ())):
            name = LASTING.get(each.get("$type"))
            assert not name, f"{name} needs `last`, because `act` would end it at once"
    when = "WhenInterval" if after else ""  # seen when they act
    return dict(targetFinder=whom, Actions=list(actions), delayTime=after, interval=every, TotalTime=seconds or after,
                prevFinded=point) | {"EffectAtCastPoint" + when: effect(vfx_there), "EffectOnCaster" + when: effect(vfx),
                                     "IsUpdateFindTargetOT": follow or None}


def told(step):
    """The unit's signature and its other skills learn whom this step hits. Projectiles always tell."""
    return dict(step, SendTargetsToAnotherSkill=True)


def last(whom, *actions, after=0, point=None, vfx=None, vfx_there=None, follow=False):
    """Actions that go on by themselves. `follow`: looks for units again at each step."""
    return dict(targetFinder=whom, Actions=list(actions), delayTime=after, prevFinded=point, LASTS=True,
                IsUpdateFindTargetOT=follow, EffectOnCaster=effect(vfx), EffectAtCastPoint=effect(vfx_there))


CROWD = asset("PrevTheMostEnemies", Range=7, RangeAffect=2)
SPOT = asset("PrevFindPointCenter", typeFinder="Caster")  # where the ability begins
# Where the unit's target stands. act(around(2), ..., point=AT_TARGET) reaches the target and those around it.
AT_TARGET = asset("PrevFindPointCenter", typeFinder="AttackTarget", relation="Enemies")


def amid_enemies(cells=7):
    """The place where a leap lands among the most enemies."""
    return asset("TheMostEnemies", Range=cells, RangeAffect=1)


def ability(*steps):
    """The asset of one level, without its name."""
    steps = [dict(step) for step in steps if step is not NOTHING]
    if steps and "$type" in steps[0]:
        assert len(steps) == 1, "a skill with an ability class can't have other steps"
        return steps[0]
    lasting = [step for step in steps if step.pop("LASTS", False)]
    instant = [step for step in steps if step not in lasting]
    if not lasting:
        return asset("Ability", ActionsController=instant)
    return asset("AbilityOverTime", ActionsController=instant, ActionsOverTimeController=lasting)


def there(*steps):
    """The caster does further steps at each unit that this action is done to; `around(0)` is that unit."""
    steps = [dict(step, prevFinded=step["prevFinded"] or SPOT) for step in steps]
    return asset("AddNewAbility", TypeAddAbility="Tracker", TypeMarker="Target", AllAbilitiesWhenTrigger=[ability(*steps)])


def when_dead(*abilities):
    """What the caster does for each of these units that falls."""
    return asset("TrackingDead", TypeAddAbility="Tracker", TypeMarker="Tracker", AllAbilitiesWhenTrigger=list(abilities))


# --- How a skill is used

# The factor for damage and crowd control after a whole wind-up. It has to be there, or they would have no effect.
UNCHANGED = dict(factor=1)


# A unit that is stunned, silenced, taunted or thrown meanwhile loses the use.
INTERRUPTS = [asset("InterruptByCC")]


def phases(cast, perform, look, until_done):
    aim = asset("PrevFindPointCenter", typeFinder=look, relation="Enemies") if look else None
    return dict(casting=dict(TotalTime=cast, interval=cast, normalize=UNCHANGED, cc=UNCHANGED,
                             Interupts=INTERRUPTS) if cast else None,
                perform=dict(TotalTime=perform, interval=perform / 2, LookAt=aim, Interupts=INTERRUPTS,
                             IsCompletedWhenAbilityCompleted=until_done or None))


def ultimate(cast=0.3, perform=0.8, look="AttackTarget", until_done=False, type="Ultimate", **members):
    """Used as soon as the unit's fury is full. `until_done`: the unit does nothing else until the ability has ended or
    lets it go; needed if the ability moves the unit. `type`: a skill class of the hero's own."""
    return asset("DataSkill", type=type, Index=1,
                 Triggers=[asset("ManaTrigger", FuryRequest=100, Relative="LargeEqual")],
                 **phases(cast, perform, look, until_done), **members)


def active(*triggers, cast=0, perform=0.6, look="AttackTarget", until_done=False, type="Active", **members):
    """Used like a passive skill, but the unit stops for it."""
    return asset("DataSkill", type=type, Triggers=list(triggers), **phases(cast, perform, look, until_done), **members)


def passive(*triggers, once=False, **members):
    return asset("DataSkill", type="Passive", Triggers=list(triggers), IsJustOne=once, **members)


BEGINNING = asset("InitTrigger")


def every_attacks(count):
    return asset("NormalAttackTrigger", Stack=count)


def every_seconds(seconds):
    return asset("CoolDownTrigger", CoolDown=seconds)


def hp_below(percent):
    return asset("HPTriggerSkill", Relative="SmallerEqual", Percent=percent)


OTHER_SKILL = asset("UseAnotherSkilllTrigger")
DYING = asset("OwnerDeathTrigger")


# --- What a side gains by the number of its heroes of one race or class. ConfigBuffRaceNew and ConfigBuffClassNew
# have the names; the side itself is the caster.

def kin(race=None, of_class=None, whom="MyForce"):
    """All of that race or class that began the battle."""
    return asset("GenusTerm", relationShip=whom, raceFilter=race, classFilter=of_class)


def synergy(name, whom, *actions):
    """Once, for the whole battle."""
    return named(name, ability(act(whom, *actions, seconds=9999)))


def lasting_synergy(name, whom, action, every):
    return named(name, ability(last(whom, action) | dict(interval=every)))


# --- What a hero's signature item does

SIGNATURE_LEVELS = (0, 10, 20, 30)


class Shown(string.Formatter):
    """Numbers as a player reads them: {Duration}, and {PercentRatio:%} for a share."""
    def format_field(self, value, spec):
        return f"{value * 100:g}%" if spec == "%" else f"{value:g}"


def changed(former, members):
    """Parts without a type of their own only change what they name."""
    return former | {name: changed(former.get(name, {}), new) if isinstance(new, dict) and "$type" not in new else new
                     for name, new in members.items()}


def step(text, *steps, **abilities):
    """What one level of the item adds. `abilities`: signature classes with their members; one that has begun at a lower
    level goes on with these changes. `steps` are as those of a skill. The text names the members that it tells of."""
    return text, steps, abilities


def signature(hero, *levels):
    """A step for each of the levels; every one has all that came before."""
    assert len(levels) == len(SIGNATURE_LEVELS), f"the signature item of {hero} has {len(levels)} steps"
    members, running, rows = {}, {}, []
    for level, (text, steps, abilities) in zip(SIGNATURE_LEVELS, levels):
        for kind, new in abilities.items():
            members[kind] = changed(members.get(kind, {}), new)
            running[kind] = f"{kind}_{level}" if kind in running else kind
            named(running[kind], asset(kind, **members[kind]))
        if steps:
            running[level] = f"{hero}Signature_{level}"
            named(running[level], ability(*steps))
        numbers = {name: value for kind in members.values() for name, value in kind.items()} | members
        rows.append((Shown().vformat(text, (), numbers), "|".join(running.values())))
    signatures[hero] = rows
