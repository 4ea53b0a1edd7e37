from skills.parts import *

skill("SethUltimate", ultimate(look="FarthestEnemies"),
      last(SELF, leap(chosen("FarthestEnemies"), "Front", 0.3, then=[hurt(per(190, 240, 240), "Physical", vfx="SlashHit")])),
      from_level(3, act(SELF, on_attacks([asset("KillAction")], times=3, chance=8), seconds=6)))
skill("SethAbility1", passive(BEGINNING),
      last(around(9), soul(heal(percent_of_hp=per(20, 22, 22)),
                           from_level(2, fury(15)),
                           from_level(3, change("AttackDamage", 6, 9999)))))
