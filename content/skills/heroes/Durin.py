from skills.parts import *

skill("DurinUltimate", ultimate(),
      act(ahead(3), hurt(per(140, 160, 160), "Physical", vfx="SlashHit", CameraShake="MediumFast"),
          stun(per(1, 1.3, 1.3)), vfx="StoneWave"),
      from_level(3, last(chosen("Nearest", whom="Teamate"), shield(0.1, 6))))
skill("DurinAbility1", passive(hp_below(50), once=True),
      act(SELF, change("PercentDecreaseDamge", per(10, 13, 13), 9999)),
      from_level(3, act(SELF, when_struck(heal(percent_of_hp=0.4)), seconds=9999)))
signature("DurinSign0", "DurinSign0", hpLostToBuffDefense=50, defenseStackPerBuff=1, percentHpLostToBuffShield=30,
          percentAttackPerShield=120, maxShieldCast=3, percentHealFromDameToShield=10,
          durinShieldConfig=healing_shield(0, 6, 0))
