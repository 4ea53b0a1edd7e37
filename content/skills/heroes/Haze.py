from skills.parts import *

skill("HazeUltimate", ultimate(),
      last(TARGET, chain(per(4, 5, 5), [hurt(per(90, 90, 115), vfx="FrostHit"), change("MovementSpeed", -30, 2)])))
skill("HazeAbility1", passive(OTHER_SKILL),
      act(chosen("RandomHero"), hurt(per(60, 85, 85), vfx="FrostHit"), vfx="FrostBurst"))
