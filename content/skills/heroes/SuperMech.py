from skills.parts import *

ROCKET = lob([hurt(say("% attack a hit", 90), "Physical", vfx="FireHit")], "RocketProjectile")

skill("SuperMechUltimate", ultimate(perform=1.4, look="RandomHero", type="SuperMechUltimate"),
      act(SELF, state("IgnoreAllDamage", 2, vfx="ShieldStone")),
      last(asset("Undead5TermIgnoreBoss", Range=7, relationShip="Enemies", Amount=2), ROCKET, after=0.2),
      last(chosen("HighestHp"), ROCKET, after=0.4),
      last(asset("DorividaUltimateTerm", classFilter="Mage"), ROCKET, after=0.6),
      from_level(2, last(chosen("HighestDefense"), ROCKET, after=0.8)),
      act(around(1), hurt(say("% attack", 80, 110, 110, at=[2]), "Physical", vfx="FireHit", CameraShake="PowerAvg"),
          stun(1), after=1.2,
          point=asset("NetherPoint", Range=7, RangeAffect=1), vfx_there="FireBurst"))
# Five machines are always inside; those beside it add nothing.
skill("SuperMechAbility1", passive(BEGINNING),
      act(SELF, change("PercentDecreaseDamge", say("%", 5, 10, 10), 9999),
          from_level(3, change("PercentDamageDeal", flat=say("+%", 10), seconds=9999))))
