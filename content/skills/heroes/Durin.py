from skills.parts import *

skill("DurinUltimate", ultimate(),
      act(ahead(3), hurt(per(150, 180, 210), "Physical", vfx="SlashHit", CameraShake="MediumFast"),
          stun(per(1.5, 2, 2))),
      from_level(3, last(chosen("Nearest", whom="Teamate"), shield(0.12, 6))))
skill("DurinAbility1", passive(hp_below(50), once=True),
      act(SELF, change("PercentDecreaseDamge", per(20, 30, 30), 9999)),
      from_level(3, act(SELF, on_attacks([heal(percent_of_hp=2)], on="OnCaster"), seconds=9999)))
