from skills.parts import *

skill("DiggyUltimate", ultimate(look=None),
      last(ALLIES, healing_shield(per(110, 140, 140), 6, per(20, 20, 35)), vfx="HolyHeal"))
skill("DiggyAbility1", passive(every_seconds(9)),
      act(chosen("LowestHPPercent", per(2, 2, 3), "MyForce"), heal(per(75, 100, 100)), change("Defense", 12, 4)))
