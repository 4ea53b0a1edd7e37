from skills.parts import *

skill("DiggyUltimate", ultimate(look=None),
      last(ALLIES, healing_shield(per(190, 200, 200), 6, per(20, 20, 35)), vfx="HolyHeal"))
skill("DiggyAbility1", passive(every_seconds(9)),
      act(chosen("LowestHPPercent", per(2, 2, 3), "MyForce"), heal(per(90, 105, 105)), change("Defense", 12, 4)))
