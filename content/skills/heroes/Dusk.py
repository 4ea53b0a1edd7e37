from skills.parts import *

FAN = dict(Speed=16, DistanceConstant=9, TypesOfCollision="AllEnemies", vfx=effect("JavelinProjectile", 5),
           CameraShakePerWave="WeakFast",
           Dagger=dict(MaxDaggerPerwave=say("×", 3, 5, 5), AngleBetweenDagger=14))
skill("DuskUltimate", ultimate(),
      last(TARGET, asset("DarkJavelinProjectile", _Tag="DuskUltimate", DarkJavelin=FAN,
                         IsSendCharacterHittedToAnotherAbility=True, actionWhenHitEnemies=[
                             hurt(say("% attack", 105), "Physical", vfx="SlashHit"),
                             from_level(3, state("Root", say("s", 2)))])))
# The javelins stay for the whole battle, unless he pulls them out.
skill("DuskAbility1", passive(BEGINNING),
      asset("DuskAbility1", AcuityConfig=dict(Amount=say("×", 4), TotalTime=9999,
                                              JavelinFX=effect("JavelinProjectile", 99)),
            DamagePerJavelin=say("% attack", 22, 22, 25), DmgType="Physical", IsLevel2=from_level(2, True),
            PercentDefense=say("% a hit", -8, at=[2]),
            IsLevel3=from_level(3, True), Stun=say("s", 1, at=[3]), withdrawJavelinVfxSettings=effect("SlashBurst")))
signature("Dusk",
          step("With each fifth of his health that he loses he gains {percentCritBonus}% critical rate for "
               "{critBuffDuration} seconds.",
               DuskSign0=dict(hpPercentTriggerCrit=[80, 60, 40, 20], percentCritBonus=12, critBuffDuration=6,
                              signatureBuffCustomEffect=dict(vfxChanges=[dict(vfxSettings=effect("ShadowRage", 6))]))),
          step("Whoever carries his javelins gains {percentManaRegenReduce}% less fury.",
               DuskSign0=dict(percentManaRegenReduce=20)),
          step("His critical rate stays raised for {critBuffDuration} seconds.",
               DuskSign0=dict(critBuffDuration=10, signatureBuffCustomEffect=dict(
                   vfxChanges=[dict(vfxSettings=effect("ShadowRage", 10))]))),
          step("Pulling out the javelins also does magic damage: {percentTargetMaxHealthAsBonusDame}% of the victim's "
               "health, up to {percentAttackDamageCap}% of his attack.",
               DuskSign0=dict(percentTargetMaxHealthAsBonusDame=4, percentAttackDamageCap=150)))
