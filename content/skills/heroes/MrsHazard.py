from skills.parts import *

skill("MrsHazardUltimate", ultimate(look=None),
      act(around(2), burn(per(40, 55, 55), 6, vfx="PoisonBurn"), point=CROWD, vfx_there="PoisonBurst"),
      from_level(3, act(around(3), burn(25, 4, vfx="PoisonBurn"), point=CROWD, after=3)))
skill("MrsHazardAbility1", passive(every_seconds(7)),
      last(TARGET, chain(per(3, 4, 4), [hurt(50, vfx="PoisonHit")])))
