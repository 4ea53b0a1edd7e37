from skills.parts import *

skill("SonataUltimate", ultimate(look=None, perform=1),
      act(chosen("LowestHPPercent", whom="Teamate"),
          asset("Resurrection", TimeToResurrection=2, HpPercentWhenResurrected=per(0.35, 0.5, 0.5),
                ActWhenResurrected=[from_level(3, fury(50))]), seconds=15, vfx="HolyHeal"))
skill("SonataAbility1", passive(BEGINNING, once=True),
      last(chosen("Nearest", per(2, 2, 3), "MyForce"), healing_shield(per(90, 120, 120), 12, 40)))
