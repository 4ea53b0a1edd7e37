from skills.parts import *

skill("LionaUltimate", ultimate(look=None),
      act(around(2), hurt(per(150, 190, 190), vfx="PoisonHit"), from_level(3, state("Root", 1.5)), vfx="PoisonBurst"))
skill("LionaAbility1", passive(hp_below(60), once=True),
      act(SELF, asset("DecreaseDamaged", PercentDecrease=25, IsResetWhenEndSkill=True), seconds=per(6, 9, 9)),
      from_level(3, act(SELF, heal(percent_of_hp=10), after=9, seconds=9)))
