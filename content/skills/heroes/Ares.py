from skills.parts import *

skill("AresUltimate", ultimate(perform=1),
      act(SELF, state("CantBeChosen", 0.5)),
      last(TARGET, shot([hurt(60, "Physical", vfx="SlashHit"), state("Root", 1.5)], "JavelinProjectile", 22)),
      last(SELF, leap(TARGET, "Front", 0.3), after=0.35),
      act(around(1), hurt(150, "Physical", vfx="FireHit", CameraShake="PowerAvg"),
          from_level(2, burn(20, 4, wounds=per(False, False, True))), after=0.7, vfx="FireBurst"))
skill("AresAbility1", passive(BEGINNING),
      act(SELF, on_attacks([nearby(
          around(7, "Teamate"), change("AttackSpeed", per(3, 5, 5), 3), from_level(3, change("CriticalRate", flat=4, seconds=3)))],
          on="OnCaster", every=2), seconds=9999))
