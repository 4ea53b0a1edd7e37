from skills.parts import *


def brewed(strength):
    return dict(PercentBasedOnAttack=share(strength), Duration=5, Interval=1, damageType="Magical",
                EffectOnVictim=effect("PoisonBurn", 5), PercentDecreaseAttackDamaged=dict(percent=-12),
                PercentDecreaseManaRengen=dict(percent=-20))


skill("TurkUltimate", ultimate(look=None, perform=0.4),
      asset("TurkUltimateAbility", TimeInvisible=3, TimeIncreaseAttackRange=7, EffectAppear=effect("PoisonBurst"),
            Change=asset("ChangeMaterials", materialToChange=dict(name="Fumes", colors={"_Color": [0.75, 1, 0.55, 1]})),
            _AttackSpeed=dict(TotalTime=7, percent=say("+%", 40, 60, 60)),
            newProjectileName=from_level(3, "BallistaProjectile"),
            IsThroughPass=from_level(3, True)))
skill("TurkAbility1", active(every_seconds(8), type="TurkAbility1", perform=0.4),
      last(chosen("RandomHero"),
           lob([asset("PoisonCaskBurn", IgniteBurned=brewed(say("% attack a second", 22, 35, 35)))],
               "BarrelProjectile")))
named("TurkAbility1SubLevel3", asset("TurkAbility1Sub", Amount=2, StunTime=1, Poision=brewed(45),
                                     PoisionBoxVFx=effect("BarrelProjectile", 300, Offset=[0, 0.35, 0])))
signature("Turk",
          step("From his corner he also hits {totalExtraNormalAttack} enemies beside his target, for "
               "{percentDamageOfExtraNormalAttack}% of the damage.",
               TuskSign0=dict(totalExtraNormalAttack=2, percentDamageOfExtraNormalAttack=50,
                              extraNormalAttackConfig=asset("ExtraNormalAttack",
                                                            Finded=asset("TuskSignatureUltTerm", typeFinder="MinAngle",
                                                                         relationShip="Enemies", Range=2,
                                                                         SightAngle=120)))),
          step("Hurting the poisoned makes him {percentAttackSpeedBonus}% faster for {durationAttackSpeedBonus} "
               "seconds.", TuskSign0=dict(percentAttackSpeedBonus=20, durationAttackSpeedBonus=4)),
          step("His shots at the others deal {percentDamageOfExtraNormalAttack}% of the damage.",
               TuskSign0=dict(percentDamageOfExtraNormalAttack=75)),
          step("Hurting the poisoned makes him {percentAttackSpeedBonus}% faster.",
               TuskSign0=dict(percentAttackSpeedBonus=32)))
