"""Heroes and bosses with all that hangs on them: stats, skills, looks, signatures, synergies."""
import pathlib
import re

from pictures import figures
from skills.parts import signatures, skills
from sources import read_text

HERE = pathlib.Path(__file__).parent

RARITIES = ["Common", "Rare", "Epic", "Legendary", "Immortal", "Ultimate"]
MOST_STARS = (0, 3, 5, 7, 15, 20)  # of a gear of each rarity
RACES = ["Beast", "Elf", "Goblin", "Human", "Undead", "Demon", "God", "Naga"]
CLASSES = ["Assassin", "Ranger", "Knight", "Mage", "Mech", "Warlock", "Warrior"]

STATS = """maxHP atkDamage atkSpeed atkRange atkPoint movSpeed defense evasion critRate
           physicResist magicResist lifeLeech reduceCC recovery""".split()
# A hero that strikes from afar has a range above 1. Moving from cell to cell is a way of 2.
ROLES = {
    "guard":   (1250, 52, 0.75, 1, 0.45, 3.2, 14, 0,  5,  10, 10, 0, 0, 8),
    "fighter": (1050, 68, 0.90, 1, 0.45, 3.4, 10, 3,  10, 5,  5,  0, 0, 6),
    "brawler": (1150, 62, 0.85, 1, 0.45, 3.2, 11, 0,  5,  5,  10, 5, 0, 8),
    "slayer":  (820,  84, 1.10, 1, 0.40, 4.2, 7,  8,  18, 0,  0,  5, 0, 4),
    "archer":  (760,  78, 1.00, 4, 0.50, 3.2, 6,  5,  12, 0,  0,  0, 0, 4),
    "caster":  (780,  72, 0.80, 3, 0.50, 3.0, 6,  0,  8,  0,  10, 0, 0, 5),
    "healer":  (840,  56, 0.85, 3, 0.50, 3.0, 7,  0,  5,  5,  10, 0, 0, 8),
    "hexer":   (820,  66, 0.85, 3, 0.50, 3.0, 7,  3,  8,  0,  8,  5, 0, 5),
    "engine":  (1100, 62, 0.80, 1, 0.45, 3.0, 12, 0,  8,  8,  0,  0, 0, 6),
    "gunner":  (860,  76, 0.85, 4, 0.50, 2.8, 8,  0,  10, 5,  0,  0, 0, 5),
}
# Health is higher by this factor than the numbers above say, and damage lower: fights take longer, but who wins them
# and how powerful heroes are hardly changes.
ENDURANCE = 1.25
BETTER_BORN = {"Common": 0.92, "Rare": 1.0, "Epic": 1.06, "Legendary": 1.12}

# Normal attacks from afar: projectile and hit effect, for a class or for one hero.
SHOTS = {"Ranger": "Arrow", "Mage": "Magic", "Warlock": "Shadow", "Mech": "Rocket",
         "Lynn": "BouncingArrow", "Turk": "Bullet", "Tomee": "Bullet", "Dusk": "Javelin", "FellowRaven": "Boomerang", "Sonata": "Holy",
         "Midu": "Holy", "Jeath": "Holy", "Doridezi": "Frost", "Viktor": "Lightning",
         "Kaiser": "Shadow", "Tranqui": "Lightning"}  # as bosses

# What skills ask for by its usage: the effect, where on the unit, and whether it follows the unit.
EFFECTS = {"Chain.Line": ("LightningChain", "spine", False), "LioniasPassive1": ("EnemyRage", "spine", True),
           "SyllaBear.Rage": ("FireBurst", "spine", False), "SyllaBear.Aura": ("EnemyRage", "spine", True),
           "SyllaBear.LeftClaw": ("LightningSparks", "hand_left", True),
           "SyllaBear.RightClaw": ("LightningSparks", "hand_right", True)}

# Counts that light the steps of a synergy. Demons work only at exactly these counts.
SYNERGIES = {
    "ConfigBuffRaceNew": {"Beast": (2, 4, 6), "Demon": (1, 3), "Elf": (2, 4, 6), "Goblin": (2, 4, 6),
                          "Human": (2, 4, 6), "Naga": (2, 4), "Undead": (2, 4, 6), "God": (1, 2)},
    "ConfigBuffClassNew": {"Assassin": (2, 4), "Ranger": (2, 4), "Knight": (2, 4),
                           "Mage": (2, 4), "Mech": (3, 5), "Warlock": (2, 4), "Warrior": (2, 4)},
}

# Boss: hero id, name, rarity, then what it has of a guard's stats, in percent.
BOSSES = """
27 BossSuccubus  Succubus Legendary maxHP+900 atkDamage+500 defense+150
57 BossBomber    Bomber   Legendary maxHP+900 atkDamage+450 defense+200
18 BossKaiser    Kaiser   Legendary maxHP+700 atkDamage+450 defense+180
35 BossTranqui   Tranqui  Legendary maxHP+1200 atkDamage+550 defense+200
48 BossNagaQueen Medusa   Legendary maxHP+1000 atkDamage+500 defense+150
"""


def read_heroes():
    for line in read_text(HERE / "heroes.txt").splitlines():
        line = line.partition("#")[0].split()
        if line:
            number, name, race, clazz, rarity, role, sex, *bends = line
            yield dict(id=int(number), name=name, race=race, clazz=clazz, rarity=rarity, role=role,
                       sex=sex, bends=bends)


def catalog_id(name):
    return "hero_" + {"FellowRaven": "Fellow"}.get(name, name)


def stats(role, factor, bends):
    values = dict(zip(STATS, ROLES[role]))
    for stat in ("maxHP", "atkDamage", "defense"):
        values[stat] *= factor * (ENDURANCE if stat == "maxHP" else 1 / ENDURANCE)
    for bend in bends:
        stat, percent = re.fullmatch(r"(\w+)([+-]\d+)", bend).groups()
        values[stat] *= 1 + int(percent) / 100
    for stat in ("maxHP", "atkDamage", "defense", "recovery"):
        values[stat] = round(values[stat])
    return {stat: round(value, 3) for stat, value in values.items()}


def abilities(hero):
    """Names of the ultimate and the first ability; common heroes share theirs."""
    school = hero["name"]
    if hero["rarity"] == "Common":
        school = {"archer": "Scout", "healer": "Acolyte", "hexer": "Acolyte"}.get(
            hero["role"], "Recruit")
    return f"{school}Ultimate", f"{school}Ability1"


def write(book):
    heroes = list(read_heroes())
    book.heroes = {hero["name"]: hero for hero in heroes}
    book.check(len(heroes) == len(book.heroes), "content/tables/heroes.txt has a hero twice")
    for file, known in (("tables/hero-texts.txt", book.tales), ("pictures/figures.txt", figures.read())):
        missing = ", ".join(book.heroes.keys() - known.keys())
        assert not missing, f"content/{file} has nothing about {missing}"
    for hero in book.heroes.values():
        write_hero(book, hero)
    for usage, effect in EFFECTS.items():
        book.add("ConfigEffectSkill", len(book.rows["ConfigEffectSkill"]) + 1, usage, *effect)
    write_bosses(book)
    write_signatures(book)
    write_synergies(book)
    write_skins(book)
    for rarity in RARITIES:
        levels = dict(ultimateLevels="1;41;101", skill1levels="11;61;121",
                      skill2levels="21;81;141", skill3levels="31;101;161")
        if rarity == "Common":
            levels |= dict(ultimateLevels="1;41", skill1levels="11")
        book.add("ConfigSkillLevel", rarity=rarity, **levels)


def shot_of(hero):
    return SHOTS.get(hero["name"]) or SHOTS.get(hero["clazz"], "Magic")


def write_hero(book, hero):
    name, number = hero["name"], book.id("hero", hero["name"], hero["id"])
    item = catalog_id(name)
    for ability in abilities(hero):
        assert ability in skills, f"content/skills/heroes has no skill {ability!r} for {name}"
    values = stats(hero["role"], BETTER_BORN[hero["rarity"]], hero["bends"])
    afar = values["atkRange"] > 1
    book.add("ConfigHero", id=number, catalogId=item, name=name, classes=hero["clazz"],
             races=hero["race"], rarity=hero["rarity"], growthStat=1, **values,
             abilityList="|".join(abilities(hero)), rangeType=int(afar),
             unableSummon=int(name == "SuperMech"),
             gender={"m": "Male", "f": "Female"}[hero["sex"]])
    if name != "SuperMech":
        book.items |= {item, item.replace("hero_", "shard_")}

    shot = shot_of(hero)
    effect = (14, shot + "Projectile", shot + "Hit") if afar else (0, "0", "SlashHit")
    book.add("ConfigEffect", number, name, *effect, not afar)  # the arc of a blade follows the blow
    book.add("ConfigEffectSummon", number, name, *effect)
    trails = ("", "", "") if afar else ("TrailSlash1", "TrailSlash2", "TrailCritical")
    book.add("ConfigTrailEffect", number, name, *trails, "hand_right", 0.3, 0.4)
    usages = {row["EffectUsage"] for row in book.rows["ConfigEffectSkill"]}
    for level in (1, 2) if hero["rarity"] == "Common" else (1, 2, 3):
        for phase, unit, marker in (("Cast", "Target", "root"), ("Perform", "Caster", "spine")):
            usage = f"{abilities(hero)[0]}_Lv{level}.{phase}.{unit}.Start"
            if usage not in usages:
                book.add("ConfigEffectSkill", len(book.rows["ConfigEffectSkill"]) + 1, usage,
                         f"{shot if afar else hero['clazz']}{phase}", marker, True)


def write_bosses(book):
    for line in BOSSES.strip().splitlines():
        number, name, hero, rarity, *bends = line.split()
        kin = book.heroes[hero]
        book.check(kin["id"] == int(number), f"{name} does not have the id of {hero}")
        abilities = "|".join(f"{hero}Boss{skill}" for skill in ("Ultimate", "Ability1", "Ability2"))
        values = stats("guard", 1, bends) | dict(atkRange=8, movSpeed=0, critRate=20)  # Stands and reaches everyone.
        book.add("ConfigBoss", id=int(number), catalogId="boss_" + hero, name=name,
                 classes=kin["clazz"], races=kin["race"], rarity=rarity, growthStat=1, **values,
                 abilityList=abilities, rangeType=0, unableSummon=1,
                 gender={"m": "Male", "f": "Female"}[kin["sex"]])
        shot = shot_of(kin)
        book.add("ConfigBossEffect", int(number), name, 14, shot + "Projectile", shot + "Hit", True)


def write_signatures(book):
    share = dict(guard="maxHP maxDef maxPR", fighter="maxHP maxAttack maxCrit",
                 brawler="maxHP maxDef maxLL", slayer="maxAttack maxAS maxCrit",
                 archer="maxAttack maxAS maxDodge", caster="maxHP maxAttack maxMR",
                 healer="maxHP maxDef maxMR", hexer="maxHP maxAttack maxLL",
                 engine="maxHP maxDef maxPR", gunner="maxHP maxAttack maxCrit")
    full = dict(maxHP=0.3, maxAttack=0.3, maxDef=0.3, maxAS=0.15, maxPR=0.12, maxMR=0.12,
                maxCrit=0.12, maxDodge=0.1, maxLL=0.1)
    for name, steps in signatures.items():
        assert name in book.heroes, f"content/tables/heroes.txt has no hero {name}, but content/skills/heroes has"
        hero = book.heroes[name]
        book.add("ConfigSignatureAbility", hero["id"], name, *[abilities for _, abilities in steps])
        texts = book.tales[name]
        assert "item" in texts, \
            f"content/tables/hero-texts.txt has no signature item for {name}, but content/skills/heroes has"
        best = {stat: full[stat] for stat in share[hero["role"]].split()}
        book.add("ConfigSignatureItem", id=hero["id"], rarity=RARITIES.index(hero["rarity"]),
                 heroName=name, signatureName=texts["item"], skillName=texts["effect"], maxLevel=30, **best,
                 milestones="10;20;30", enable=True)
    for level in range(31):
        costs = (2 + level, 0, 0) if level < 10 else (0, level - 4, 0) if level < 20 else \
            (0, 0, 2 * level - 30)
        book.add("ConfigSignatureEnhance", level, *costs)


def write_synergies(book):
    for table, ladders in SYNERGIES.items():
        kind = "RACE" if "Race" in table else "CLASS"
        for name, counts in ladders.items():
            book.add(table, name, ";".join(map(str, counts)),
                     ";".join(f"{name}{count}" for count in counts), f"BUFF_{kind}_{name.upper()}")


def write_skins(book):
    # Hero, skin, and how many percent more health and attack it brings. Its looks are in ../pictures/figures.txt.
    skins = [("Ares", "AresCorrupted", 3, 5), ("Wukong", "WukongGolden", 5, 3),
             ("Succubus", "SuccubusFrost", 5, 3), ("Medusa", "MedusaCoral", 3, 5),
             ("Lionidas", "LionidasWinter", 8, 0), ("Vy", "VyFestival", 4, 4)]
    for hero, name, health, attack in skins:
        number = book.id("skin", name)
        book.add("ConfigHeroSkin", id=number, heroId=book.heroes[hero]["id"], name=name, avatar=name,
                 growthStat=1, maxHpPercentBonus=health, atkDamagePercentBonus=attack,
                 critRatePercentBonus=2, catalogId=f"heroSkin_{number}", iconName=name)
        book.items |= {f"heroSkin_{number}"}

    epics, legends = ([hero["name"] for hero in book.heroes.values()
                       if hero["rarity"] == rarity and hero["name"] != "SuperMech"]
                      for rarity in ("Epic", "Legendary"))
    for day in range(1, 32):
        wishes = [legends[day % len(legends)], *(epics[(day * 3 + k) % len(epics)] for k in range(3))]
        book.add("ConfigHeroWishlist", day, *map(catalog_id, wishes))
    popular = {"Wukong", "Vy", "Gumiho", "Ares", "Sonata", "Dinger"}
    for name in popular - set(legends):
        book.check(False, f"{name!r} is no legendary hero, and can't be a popular one")
    for name in legends:
        book.add("ConfigHeroPopular", book.heroes[name]["id"], catalog_id(name), name, name in popular)
