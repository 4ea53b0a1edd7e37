from skills.parts import *

skill("TomeeUltimate", ultimate(cast=0.8, perform=0.6),
      last(TARGET, shot([hurt(per(230, 280, 320), "Physical")], "ArrowProjectile", 25, pierces=True, distance=14)))
skill("TomeeAbility1", passive(every_seconds(per(5, 3.5, 3.5))),
      act(SELF, change("AttackDamage", 6, 9999), from_level(3, change("CriticalRate", flat=2, seconds=9999))))
