from skills.parts import *

# The same storm serves every time: what makes it larger stays.
skill("ViktorUltimate", ultimate(cast=0.6, look="CenterEnemies", isMultiAbility=False),
      asset("ViktorUltimateAbility", PrevFindPoint=CROWD, SubFind=CROWD, Duration=per(4.3, 4, 4),
            Interval=say("every s", 0.8, 0.6, 0.6, at=[2]),
            IntervalCheckOutSide=0.05, SpeedElectric=8, percentAttackDamaged=say_share("% attack a hit", 0.68),
            dmgType="Magical", Range=say("cells", 2, 2, 3, at=[3]),
            IsSlowAndDisableTarget=True, Silient=4, DecreaseAttackSpeed=dict(TotalTime=5, percent=-15),
            DecreaseMovementSpeed=dict(TotalTime=5, percent=-30), CameraShake="WeakFast", VFXElectric=effect("LightningField", 5, Scale=per([5, 1, 5], [5, 1, 5], [7, 1, 7])),
            Hit=effect("LightningHit"), LineHitEffect=effect("LightningChain", 0.3)))
skill("ViktorAbility1", passive(every_seconds(9)),
      asset("ViktorAbility1", PrevFindPoint=AT_TARGET, FinderCharacter=around(1), Duration=4, Interval=0.8,
            IntervalCheckOutSide=0.2, MaxStack=4, Stun=1,
            Damaged=hurt(say("% attack", 110, 125, 125), vfx="LightningHit"),
            IsLevel2=from_level(2, True), IsLevel3=from_level(3, True),
            DecreaseMovementSpeed=from_level(3, dict(TotalTime=5, percent=say("%", -40))),
            DecreaseAttackSpeed=from_level(3, dict(TotalTime=5, percent=-20)),
            VfxTrap=effect("LightningField", 5, Scale=[3, 1, 3]), victorAbility1HitVFXSettings=effect("LightningBurst")))
signature("Viktor",
          step("His storm hurts enemies {ultimateDamageNormmalize[percentBonus]}% more if his trap has struck them in the "
               "last {markTime} seconds.",
               VictorSign0=dict(ultimateDamageNormmalize=dict(percentBonus=40, factor=2), markTime=8,
                                victorOverloadVfxSettings=effect("LightningBurn", 8))),
          step("His storm hurts enemies hit by his trap {ultimateDamageNormmalize[percentBonus]}% more.",
               VictorSign0=dict(ultimateDamageNormmalize=dict(percentBonus=70))),
          step("Begins each battle with 50 fury.", act(SELF, fury(50))),
          step("His storm is {bonusRange} cell wider, and grows with each use.", VictorSign30=dict(bonusRange=1)))
