from skills.parts import *

skill("SethUltimate", ultimate(look="FarthestEnemies"),
      last(SELF, leap(chosen("FarthestEnemies"), "Front", 0.3, then=[hurt(per(190, 240, 240), "Physical", vfx="SlashHit")])),
      from_level(3, act(SELF, on_attacks([asset("KillAction")], times=3, chance=8), seconds=6)))
skill("SethAbility1", passive(BEGINNING), act(SELF, on_attacks([heal(percent_of_hp=per(1, 1.5, 1.5))], on="OnCaster"), seconds=9999))
