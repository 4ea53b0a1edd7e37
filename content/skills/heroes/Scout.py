from skills.parts import *

skill("ScoutUltimate", ultimate(perform=0.7),
      last(TARGET, shot([hurt(say("% attack", 230, 300), "Physical")], "ArrowProjectile")))
skill("ScoutAbility1", passive(BEGINNING),
      act(SELF, change("MovementSpeed", 20, 9999), change("AttackSpeed", say("+%", 8), 9999)))
