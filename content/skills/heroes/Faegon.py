from skills.parts import *

skill("FaegonUltimate", ultimate(cast=0.8, perform=0.6),
      last(TARGET, asset("LinearProjectileBasedOnDistance", _Tag="FaegonUltimate",
                         rocket=dict(Speed=22, isUseConstant=True, DistanceConstant=13, IsDestroyWhenHit=False,
                                     TypesOfCollision="AllEnemies", **flying("BallistaProjectile")),
                         modifierDamaged=dict(factor=1.3), VfxLookAt=effect("HolyLine", 0.6, IsDirection=True),
                         actionWhenHitEnemies=[hurt(per(180, 230, 230), "Physical", vfx="SlashHit")])),
      from_level(2, act(SELF, asset("ModifyBaseProjectile", ProjectileNew="BallistaProjectile"), seconds=4)),
      from_level(3, act(chosen("HighestAttackDamage"), change("AttackDamage", -20, 6, vfx="ShadowHit"))))

ARROW = there(last(around(0), asset("ProjectileAction", Ripples=dict(Speed=per(9, 18, 18), **flying("ArrowProjectile")),
                                    actionWhenHitEnemies=[hurt(80, "Physical", vfx="SlashHit"), from_level(3, stun(0.6))])))
skill("FaegonAbility1", passive(BEGINNING),
      act(SELF, strike_back(ARROW, chance=30), seconds=9999))
