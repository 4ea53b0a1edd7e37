from skills.parts import *

skill("KeepyUltimate", ultimate(look="FarthestEnemies"),
      act(asset("ConeTerm", Range=4, Angle=160, relationShip="Enemies"), fury(-25), hurt(per(60, 100, 100), "Physical", vfx="SlashHit"),
          from_level(3, stun(0.8)), after=0.2),
      last(SELF, leap(chosen("FarthestEnemies"), "BeHind", 0.45)),
      act(SELF, fury(20), after=0.5))
# What falls near him comes back to him as health.
skill("KeepyAbility1", passive(BEGINNING),
      act(SELF, heal(percent_of_hp=per(4, 6, 6), basis="Lost"), every=3, seconds=9999),
      from_level(3, last(around(9), soul(heal(percent_of_hp=8)))))
