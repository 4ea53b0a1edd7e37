from skills.parts import *

skill("GolemusUltimate", ultimate(perform=1),
      last(chosen("RandomHero"), lob([hurt(per(160, 200, 200), "Physical", vfx="SlashHit"), stun(1.5)])),
      from_level(3, act(around(2), stun(1), after=0.8)))
skill("GolemusAbility1", passive(BEGINNING),
      last(SELF, shield(per(0.1, 0.15, 0.15), 15, vfx="ShieldStone")),
      act(SELF, change("Defense", 20, 9999)),
      from_level(3, act(SELF, asset("TakeDameByMeleeAttack", PercentApplyAct=0.12, SubAct=stun(0.7)), seconds=9999)))
