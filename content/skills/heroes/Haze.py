from skills.parts import *

skill("HazeUltimate", ultimate(),
      last(SELF, chain(per(4, 5, 5), [hurt(per(165, 165, 200), vfx="FrostHit"), change("MovementSpeed", -30, 3),
                                       change("AttackSpeed", -25, 3)])))
skill("HazeAbility1", passive(OTHER_SKILL),
      act(chosen("RandomHero", per(1, 1, 2)), hurt(per(130, 175, 175), vfx="FrostHit"), vfx="FrostBurst"))
