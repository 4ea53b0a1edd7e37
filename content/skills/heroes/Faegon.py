from skills.parts import *

skill("FaegonUltimate", ultimate(cast=0.8, perform=0.6),
      last(TARGET, asset("FaegonUltimateProjectile", _Tag="FaegonUltimate", ShakepWave="MediumFast",
                         rocket=dict(Speed=22, isUseConstant=True, DistanceConstant=13, IsDestroyWhenHit=False,
                                     TypesOfCollision="AllEnemies", **flying("BallistaProjectile")),
                         VfxLookAt=effect("HolyLine", 0.6, IsDirection=True),
                         actionWhenHitEnemies=[hurt(say("% attack", 200, 255, 255), "Physical", vfx="SlashHit")])),
      from_level(2, act(SELF, asset("ModifyBaseProjectile", ProjectileNew="BallistaProjectile"), seconds=4)),
      from_level(3, act(chosen("HighestAttackDamage"), change("AttackDamage", say("%", -20), 6, vfx="ShadowHit"))))
skill("FaegonAbility1", passive(asset("FaegonTrigger", CoolDown=say("every s", 7, 4, 4))),
      last(TARGET, shot([hurt(say("% attack", 110), "Physical", vfx="SlashHit"), from_level(3, stun(say("s", 0.6)))],
                        "ArrowProjectile", 16)))
signature("Faegon",
          step("Each second he steals {percentAttackSteal}% attack from the mightiest enemy in range, up to "
               "{percentMaxAttackSteal}%, and stuns it if it leaves.",
               FaegonSign0=dict(percentBuffAttack=6, percentAttackSteal=4, percentMaxAttackSteal=20,
                                stealAttackInterval=1, stealAttackDuration=4, stunDuration=1, percentAttackFromSMech=50,
                                _Line=effect("ShadowChain", 9999))),
          step("Steals up to {percentMaxAttackSteal}% of an enemy's attack.",
               FaegonSign0=dict(percentMaxAttackSteal=28)),
          step("His normal attacks ignore the armour of enemies below {percentHealthIgnoreDefense}% health.",
               FaegonSign0=dict(isSign20=True, percentHealthIgnoreDefense=40)),
          step("Keeps what he stole from those who fall.", FaegonSign0=dict(isSign30=True)))
