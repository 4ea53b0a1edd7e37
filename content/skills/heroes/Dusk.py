from skills.parts import *

FAN = dict(Speed=16, DistanceConstant=9, TypesOfCollision="AllEnemies", vfx=effect("JavelinProjectile", 5),
           Dagger=dict(MaxDaggerPerwave=per(3, 5, 5), AngleBetweenDagger=14))
skill("DuskUltimate", ultimate(),
      last(TARGET, asset("DarkJavelinProjectile", _Tag="DuskUltimate", DarkJavelin=FAN,
                         IsSendCharacterHittedToAnotherAbility=True, actionWhenHitEnemies=[
                             hurt(per(120, 105, 105), "Physical", vfx="SlashHit"), from_level(3, state("Root", 2))])))
# The javelins stay for the whole battle, unless he pulls them out.
skill("DuskAbility1", passive(BEGINNING),
      asset("DuskAbility1", AcuityConfig=dict(Amount=4, TotalTime=9999, JavelinFX=effect("JavelinProjectile", 99)),
            DamagePerJavelin=per(22, 22, 25), DmgType="Physical", IsLevel2=from_level(2, True), PercentDefense=-4,
            IsLevel3=from_level(3, True), Stun=1, withdrawJavelinVfxSettings=effect("SlashBurst")))
HURT = dict(hpPercentTriggerCrit=[80, 60, 40, 20], percentCritBonus=12, critBuffDuration=8, percentManaRegenReduce=20,
            signatureBuffCustomEffect=dict(vfxChanges=[dict(vfxSettings=effect("ShadowRage", 8))]))
signature("DuskSign0", "DuskSign0", **HURT)
signature("DuskSign30", "DuskSign0", **HURT, percentTargetMaxHealthAsBonusDame=4, percentAttackDamageCap=150)
