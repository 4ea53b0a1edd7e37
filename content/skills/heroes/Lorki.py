from skills.parts import *

skill("LorkiUltimate", ultimate(look="LowestHP"),
      act(SELF, state("CantBeChosen", 0.8)),
      last(SELF, leap(chosen("LowestHP"), "BeHind", 0.3, then=[hurt(per(220, 270, 270), "Physical", vfx="SlashHit")]), after=0.2))
skill("LorkiAbility1", passive(every_hits(per(6, 4, 4))), act(TARGET, state("Silent", per(1.5, 1.5, 2.5))))
