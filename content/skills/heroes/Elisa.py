from skills.parts import *

BLINK = asset("ElisaUltimateAbility", ultTargetFinder=chosen("LowestDefense"), delayBeforeTele=0.05,
              poitionToTele=asset("FindPositionToMove", Range=1, type="BeHind"), delayEndVfxOnMarkedTarget=0.5,
              vfxAtTelePositionSettings=effect("SlashBurst"), vfxOnMarkedTargetSettings=effect("EnemyRage", 2))
# She turns to the one beside whom she appears: that is her target then.
skill("ElisaUltimate", ultimate(cast=0.1, look=None, perform=0.5, type="ElisaUltimate"),
      act(SELF, asset("AddNewAbility", TypeAddAbility="Tracker", TypeMarker="Tracker", AllAbilitiesWhenTrigger=[BLINK])),
      act(TARGET, hurt(say("% attack", 110, 150, 150), "Physical", vfx="SlashHit"), after=0.3, follow=True),
      from_level(3, act(around(1), hurt(say("% attack", 50), "Physical", vfx="SlashHit"), after=0.4, follow=True,
                        vfx="SlashBurst")))
skill("ElisaAbility1", passive(BEGINNING),
      last(around(7), asset(per("ElisaPassive1Level1", "ElisaPassive1Level1", "ElisaPassive1Level3"),
                            MinPercentIncrease=per(0.05, 0.12, 0.12),
                            MaxPercentIncrease=say_share("≤%", 0.12, 0.24, 0.29),
                            MaxPercentHp=50, MinpercentHp=20),
           follow=True))
signature("Elisa",
          step("Marks each new enemy she attacks. Her ultimate deals {percentDameBonusOnMain}% more damage "
               "to the marked enemy, who also takes a little when it hits another.",
               ElisaSign0=dict(percentDameBonusOnMain=30, percentDameOnMarkedTarget=30,
                               elisaUltimateDamageNormalize=dict(factor=2), ultDameVfxSettings=effect("SlashHit"),
                               elisaMarkVfxSettings=effect("ShadowBurn", 9999))),
          step("Her ultimate hurts the marked one {percentDameBonusOnMain}% more.",
               ElisaSign0=dict(percentDameBonusOnMain=45)),
          step("When her ultimate hits an enemy below {percentHpMainForUltOthers}% health, the {totalUltExtraTarget} "
               "weakest enemies take {percentDameUltOthers}% of it.",
               ElisaSign0=dict(totalUltExtraTarget=2, percentHpMainForUltOthers=60, percentDameUltOthers=25)),
          step("The {totalUltExtraTarget} weakest enemies take {percentDameUltOthers}% of such a hit.",
               ElisaSign0=dict(percentDameUltOthers=45)))
