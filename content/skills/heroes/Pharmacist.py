from skills.parts import *

TIME = say("s", 5, 5, 7)
skill("PharmacistUltimate", ultimate(look=None),
      asset("PharmacistUltimateAbility", buffDuration=TIME, percentAttackSpeedBonus=say("+%", 30, 45, 45),
            percentDefefenseBonus=per(35, 48, 48), percentManaRecoverBonus=per(20, 30, 30),
            percentRecoveryBasedOnMissingHealthBonus=per(4, 6, 6), bubbleVfx=effect("ShieldHeal", TIME), CameraShake="WeakFast"))
skill("PharmacistAbility1", passive(BEGINNING),
      asset("PharmacistAbility1", HPTriggerEndAbility=25, HPConvert=per(0.005, 0.005, 0.003), Interval=1,
            CloudPoision=effect("PoisonField", 9999, Scale=[3, 1, 3]), RangeDamaged=around(1),
            Damaged=hurt(say("% attack a second", 45, 45, 55), vfx="PoisonHit"), IsLevel2=from_level(2, True),
            CooldownExplosion=6,
            ExplosionVFX=effect("PoisonBurst", Scale=[3, 1, 3]),
            DamagedExplosion=hurt(say("% attack", 70, at=[2]), vfx="PoisonHit"), Stun=0.5))
signature("Pharmacist",
          step("A stranger recipe: he begins each battle with 25 fury.", act(SELF, fury(25)), PharmacistSign0={}),
          step("His medicine also restores {PercentHealingMissing:%} of his missing health. If an enemy falls "
               "meanwhile, he takes {PercentDecreaseDamaged}% less damage.",
               PharmacistSign10=dict(PercentHealingMissing=0.25, PercentDecreaseDamaged=20, DurationDecreaseDamaged=5)),
          step("Nothing can hold him while his medicine lasts.", PharmacistSign10=dict(IsImmuneCrownControl=True)),
          step("His medicine restores {PercentHealingMissing:%} of his missing health.",
               PharmacistSign10=dict(PercentHealingMissing=0.4)))
