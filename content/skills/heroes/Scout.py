from skills.parts import *

skill("ScoutUltimate", ultimate(perform=0.7), last(TARGET, shot([hurt(per(180, 220), "Physical")], "ArrowProjectile")))
skill("ScoutAbility1", passive(BEGINNING), act(SELF, change("AttackSpeed", 10, 9999)))
