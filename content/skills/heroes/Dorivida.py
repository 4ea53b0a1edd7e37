from skills.parts import *

CASTERS = asset("GenusTerm", classFilter="Mage", relationShip="Enemies")
FRAILEST = asset("DorividaUltimateTerm", classFilter="Mage")

skill("DorividaUltimate", ultimate(look=None, until_done=True),
      asset("DorividaUltimateAbility", silentGenusTerm=CASTERS,
            ultSilentConfig=state("Silent", say("s", 3, 4, 4), vfx="WaterBurst"),
            dorividaTrailVfxSettings=effect("WaterSparks", 0.5),
            flyToTargetConfig=leap(FRAILEST, "Nearby", 0.4, then=[state("Silent", per(3, 4, 4)), nearby(
                around(1), hurt(say("% attack", 40, 40, 240, at=[3]), "Physical", vfx="WaterHit",
                                CameraShake=from_level(3, "PowerFast")))])))
skill("DorividaAbility1", passive(every_seconds(7)),
      asset("DorividaAbility1", AOE=around(1), Damaged=hurt(say("% attack", 70, 110, 110), "Physical", vfx="WaterHit"),
            VFXAtSpec=effect("WaterBurst", Scale=[3, 1, 3]), PercentDamaged=per(0.3, 0.8, 0.8),
            SilientTime=from_level(3, say("s", 1.5))))
signature("Dorivida",
          step("For {powerDuration} seconds after his ultimate he takes {percentDamageReflect}% less damage, and "
               "reflects as much.",
               DorividaSign0=dict(powerDuration=5, percentDamageReflect=20, damageTypeReflect="Magical",
                                  dorividaShieldVfxSettings=effect("ShieldWater", 5))),
          step("His ultimate takes {ultimateDamageNormmalize[percentReduceDefense]}% of the defence of those he lands "
               "on.", DorividaSign0=dict(ultimateDamageNormmalize=dict(percentReduceDefense=20))),
          step("His protection after an ultimate lasts {powerDuration} seconds.",
               DorividaSign0=dict(powerDuration=8, dorividaShieldVfxSettings=effect("ShieldWater", 8))),
          step("After his ultimate he takes {percentDamageReflect}% less damage, and reflects as much.",
               DorividaSign0=dict(percentDamageReflect=28)))
