from skills.parts import *

skill("RuvinaUltimate", ultimate(perform=0.9, look="HighestDefense"),
      act(ahead(7, per(40, 40, 80)), hurt(per(260, 300, 300), vfx="HolyHit"), vfx="HolyWave"),
      act(asset("JustAliveTerm", Range=7), heal(per(80, 105, 105))))
skill("RuvinaAbility1", passive(every_seconds(8)),
      act(chosen("LowestHPPercent", whom="Teamate"), heal(per(110, 160, 160)), after=per(2, 2, 0)))
