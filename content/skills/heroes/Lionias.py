from skills.parts import *

skill("LioniasUltimate", ultimate(perform=1.2),
      act(per(TARGET, TARGET, chosen("Nearest", 2)),
          per(hurt(55, "Physical", vfx="SlashHit"), *[hurt_critically(55)] * 2), every=0.2, seconds=1))
skill("LioniasAbility1", passive(every_seconds(6)),
      act(SELF, change("AttackSpeed", per(20, 20, 30), 4), from_level(2, change("CriticalRate", flat=15, seconds=4))))
