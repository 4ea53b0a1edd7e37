from skills.parts import *

CASTERS = asset("GenusTerm", classFilter="Mage", relationShip="Enemies")
FRAILEST = asset("DorividaUltimateTerm", classFilter="Mage")
HUSHED = state("Silent", per(3, 4, 4), vfx="WaterBurst")

skill("DorividaUltimate", ultimate(look=None),
      act(CASTERS, HUSHED), act(FRAILEST, HUSHED),
      last(SELF, leap(SELF, amid_enemies(), 0.4), after=0.1),
      from_level(3, act(around(1), hurt(240, "Physical", vfx="WaterHit", CameraShake="PowerFast"), after=0.6, vfx="WaterBurst")))
# Long enough for one blow.
skill("DorividaAbility1", passive(every_seconds(7)),
      act(SELF, asset("EmpoweredBasicttack", Finder=around(1), EffectAttack=effect("WaterWave")),
          from_level(2, asset("ModifyNormalAttack", AmountExecuteEffect=1)),
          from_level(3, on_attacks([state("Silent", 1.5)], times=1)), seconds=1.2))
