from skills.parts import *

TIME = per(4, 5, 5)
FROZEN = say("s", 1, 1, 1.6)
skill("DorideziUltimate", ultimate(),
      asset("DorideziUltimateAbility", _FindPoint=CROWD, _Zone=around(2), Duration=TIME, Interval=1,
            _Damaged=hurt(say("% attack a second", 35, 45, 45), vfx="FrostHit"), SlowPercent=20, StunTime=1,
            TimeBonusSlow=from_level(3, 5), SlowBonus=from_level(3, say("%", 40)), _VfxOnTarget=effect("FrostBurn", 5),
            _VfxZone=effect("FrostField", TIME, Scale=[5, 1, 5]), _VfxExplosion=effect("FrostBurst", Scale=[5, 1, 5]), _VfxFrozen=effect("FrostBlock")))
FROST = asset("FrostAction",
              frost=dict(Amount=say("", 5, 4, 4, at=[2]), TimeExist=6, effectInCaster=effect("FrostBurn", 99)),
              subActionWhenFrostCompleted=dict(subActionsBasedOnTargetBeaviour=[
                  state("Stun", FROZEN) | dict(EffectAtTarget=effect("FrostBlock", FROZEN))]))
skill("DorideziAbility1", passive(BEGINNING),
      asset("DorideziAbility1", effectOnNormalAttackConfig=on_attacks([FROST]),
            actionFromAnotherAbilityConfig=on_skills(FROST), frostActionConfig=FROST))
FURY = 45  # what he begins with; at the last step it pays for his first blizzard
signature("Doridezi",
          step("After a freeze his next hit takes {percentTargetMaxHealthAsBonusDame}% of the victim's health, up to "
               "{percentAttackDamageCap}% of his attack. "
               f"He attacks 30% slower, but begins each battle with {FURY} fury.",
               act(SELF, fury(FURY)),
               DorideziSign0=dict(percentTargetMaxHealthAsBonusDame=5, percentAttackDamageCap=250,
                                  enhanceEffectSettings=dict(vfxChanges=[dict(vfxSettings=effect("FrostRage",
                                                                                                 9999))]))),
          step("{percentApplyFrostToEnemyAttack}% of the hits he takes leave frost on the attacker.",
               DorideziSign0=dict(percentApplyFrostToEnemyAttack=30)),
          step("His hit after a freeze takes {percentTargetMaxHealthAsBonusDame}% of the victim's health, up to "
               "{percentAttackDamageCap}% of his attack.",
               DorideziSign0=dict(percentTargetMaxHealthAsBonusDame=8)),
          step("Opens the battle with a blizzard.", DorideziSign0=dict(isSign30=True, manaForFirstUlt=FURY)))
