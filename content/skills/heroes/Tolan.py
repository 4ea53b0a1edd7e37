from skills.parts import *

skill("TolanUltimate", ultimate(),
      last(TARGET, there_and_back([hurt(per(100, 130, 130), "Physical", vfx="SlashHit"),
                                   from_level(3, stun(0.8))])))
skill("TolanAbility1", passive(every_hits(per(6, 3, 3))),
      act(TARGET, hurt(100, "Physical", vfx="SlashHit")))
