from skills.parts import *

FAN = dict(Speed=16, DistanceConstant=9, TypesOfCollision="AllEnemies", vfx=effect("JavelinProjectile", 5),
           Dagger=dict(MaxDaggerPerwave=per(3, 5, 5), AngleBetweenDagger=14))
skill("DuskUltimate", ultimate(),
      last(TARGET, asset("DarkJavelinProjectile", _Tag="DuskUltimate", DarkJavelin=FAN, actionWhenHitEnemies=[
          hurt(per(120, 105, 105), "Physical", vfx="SlashHit"), from_level(3, state("Root", 2))])))

STUCK = asset("ModifierAttribute", TypeBuff="DEBUFF",
              effectInTarget=effect("JavelinProjectile", 5, Offset=[0.1, 1, 0], Rotation=[55, 20, 0]),
              SoftProperties=[from_level(2, dict(PropertiesName="ModifyDefense",
                                                 valueModify=dict(TotalTime=5, percent=-4)))])
BACK = asset("ProjectileAction", Ripples=dict(Speed=14, isRevert=True, TypesOfCollision="Owner",
                                              **flying("JavelinProjectile")))
PULLED = there(act(around(0), hurt(per(80, 80, 90), "Physical", vfx="SlashHit"), from_level(3, stun(1))),
               last(around(0), BACK))
skill("DuskAbility1", passive(BEGINNING),
      act(SELF, on_attacks([STUCK]), on_attacks([PULLED], every=4), seconds=9999))
