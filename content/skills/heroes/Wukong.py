from skills.parts import *

skill("WukongUltimate", ultimate(look=None, until_done=True),
      asset("WukongUltimateAbility", FindCharacter=around(1), Duration=say("s", 1.9, 2.4, 2.4), Interval=0.5,
            KnockUpTime=0.7, StunTime=0.8,
            Height=2.5, WaitMovingTime=0.1,
            percentAttackDamaged=say_share("% attack a hit", 0.45, 0.45, 0.75), VFx=effect("WindField", 5),
            CameraShakePerHit="WeakFast", CameraShakePerKnockUp="MediumFast"))
# A copy of him goes on striking where he has stood.
skill("WukongAbility1", passive(hp_below(50), once=True),
      asset("WukongAbility1", PercentDamagedReceive=say("%", 30, 30, 55, at=[3]), TimeExsist=say("s", 6, 6, 10, at=[3]),
            PercentCopyAttribute=say_share("% health", 0.15, 0.25, 0.25),
            materialToChange=dict(name="OldSkin", colors={"_Color": [0.6, 0.75, 1, 1]})))
signature("Wukong",
          step("Shrugs off {realWukongShieldCount} hits for more than {percentHPTriggerShield}% of his health. Each "
               "other self shrugs off one.",
               WukongSign0=dict(percentHPTriggerShield=6, realWukongShieldCount=2, passiveWukongShieldCount=1,
                                wukongShieldCompGO="Dialogs/WukongShields",
                                wukongShieldVFXSettings=effect("ShieldHoly", 9999))),
          step("Shrugs off {realWukongShieldCount} such hits.", WukongSign0=dict(realWukongShieldCount=3)),
          step("Each other self shrugs off {passiveWukongShieldCount} such hits.",
               WukongSign0=dict(passiveWukongShieldCount=2)),
          step("Another self joins in each of his ultimates, and so does the old one.",
               WukongSign0=dict(isSign30=True, percentWukongCloneAttribute=100, factorCloneUltVsOriginLv1=0.2,
                                factorCloneUltVsOriginLv2=0.25, knockUpDurationWukongCloneUlt=0.4,
                                wukongCloneMaterial=dict(name="OtherSelf", colors={"_Color": [1, 0.85, 0.5, 1]}))))
