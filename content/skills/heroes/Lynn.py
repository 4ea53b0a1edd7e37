from skills.parts import *

skill("LynnUltimate", ultimate(perform=0.6),
      act(SELF, change("CriticalRate", flat=30, seconds=8)),
      act(SELF, asset("ExtraNormalAttack", PositionCalculate="Target", Finded=around(3),
                      percentDamaed=per(0.6, 0.6, 0.8), Amount=per(1, 2, 2)), seconds=8))
skill("LynnAbility1", passive(OTHER_SKILL),
      last(TARGET, shot([hurt(per(140, 190, 190), "Physical"),
                        from_level(3, change("MovementSpeed", -30, 3))], "ArrowProjectile")))
