from skills.parts import *

skill("ElisaUltimate", ultimate(look=None),
      last(SELF, leap(chosen("LowestDefense"), "BeHind", 0.2, then=[hurt(per(165, 245, 245), "Physical", vfx="SlashHit")])),
      from_level(3, act(around(1), hurt(100, "Physical", vfx="SlashHit"), after=0.35, vfx="SlashBurst")))
skill("ElisaAbility1", passive(every_hits(3)), act(chosen("LowestHP", cells=1), hurt(per(45, 65, 80), "Physical")))
