from skills.parts import *

BLINK = asset("ElisaUltimateAbility", ultTargetFinder=chosen("LowestDefense"), delayBeforeTele=0.2,
              poitionToTele=asset("FindPositionToMove", Range=1, type="BeHind"), delayEndVfxOnMarkedTarget=0.5,
              vfxAtTelePositionSettings=effect("SlashBurst"), vfxOnMarkedTargetSettings=effect("EnemyRage", 2))
# She turns to the one beside whom she appears: that is her target then.
skill("ElisaUltimate", ultimate(look=None, type="ElisaUltimate"),
      act(SELF, asset("AddNewAbility", TypeAddAbility="Tracker", TypeMarker="Tracker", AllAbilitiesWhenTrigger=[BLINK])),
      act(TARGET, hurt(per(165, 245, 245), "Physical", vfx="SlashHit"), after=0.35, follow=True),
      from_level(3, act(around(1), hurt(100, "Physical", vfx="SlashHit"), after=0.4, follow=True, vfx="SlashBurst")))
skill("ElisaAbility1", passive(BEGINNING),
      last(around(7), asset(per("ElisaPassive1Level1", "ElisaPassive1Level1", "ElisaPassive1Level3"),
                            MinPercentIncrease=0.1, MaxPercentIncrease=per(0.3, 0.5, 0.5), MaxPercentHp=60, MinpercentHp=20),
           follow=True))
