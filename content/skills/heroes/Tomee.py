from skills.parts import *

SHOT = hurt(per(230, 280, 280), "Physical")
FINISH = SHOT | {"$type": "DamageTomeeUltimateLevel3", "PercentHPCritical": 35, "FactorDamageCritical": 1.6}
skill("TomeeUltimate", ultimate(cast=0.8, perform=0.6),
      asset("TomeeUltimateAbility", projectileTargetFinder=TARGET, lockTargetVfxSettings=effect("EnemyRage", 3),
            tomeeProjectileActionConfig=shot([per(SHOT, SHOT, FINISH)], "ArrowProjectile", 25)))
skill("TomeeAbility1", passive(every_seconds(per(5, 3.5, 3.5))),
      act(SELF, change("AttackDamage", 6, 9999), from_level(3, change("CriticalRate", flat=2, seconds=9999))))
signature("TomeeSign0", "TomeeSign0", percentHpLockTarget=50, percentAttackBuff=25, percentCritBuff=5,
          lockTargetEffectSettings=dict(vfxChanges=[dict(vfxSettings=effect("EnemyRage", 9999))]))
