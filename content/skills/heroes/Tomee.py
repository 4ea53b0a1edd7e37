from skills.parts import *

SHOT = hurt(say("% attack", 250, 305, 305), "Physical")
FINISH = SHOT | {"$type": "DamageTomeeUltimateLevel3", "PercentHPCritical": 45, "FactorDamageCritical": 2}
skill("TomeeUltimate", ultimate(cast=0.8, perform=0.6),
      asset("TomeeUltimateAbility", projectileTargetFinder=TARGET, lockTargetVfxSettings=effect("EnemyAim"),
            tomeeProjectileActionConfig=shot([per(SHOT, SHOT, FINISH)], "BulletProjectile", 25) |
            dict(_Tag="TomeeUltimate")))
skill("TomeeAbility1", passive(every_seconds(say("every s", 5, 3.5, 3.5))),
      act(SELF, change("AttackDamage", say("+%", 6), 9999),
          from_level(3, change("CriticalRate", flat=say("+%", 2), seconds=9999))))
signature("Tomee",
          step("Locks onto the weakest enemy below {percentHpLockTarget}% health and hits it "
               "{percentAttackBuff}% harder.",
               TomeeSign0=dict(percentHpLockTarget=50, percentAttackBuff=25,
                               lockTargetEffectSettings=dict(vfxChanges=[dict(vfxSettings=effect("EnemyAim",
                                                                                                 9999))]))),
          step("Gains {percentCritBuff}% critical rate against his prey.", TomeeSign0=dict(percentCritBuff=12)),
          step("His prey has {percentTargetDefenseReduce}% less defence and heals only half as well.",
               TomeeSign0=dict(isSign20=True, percentTargetDefenseReduce=25,
                               targetGrievousWoundsConfig=dict(Duration=9999, PercentDecreaseHealing=0.5))),
          step("Each enemy his ultimate kills gives all allies {manaRestore} fury.",
               TomeeSign0=dict(isSign30=True, manaRestore=25)))
