from skills.parts import *

FIST = asset("CreateInstanceBasicAttackData", PercentDamaged=per(0.4, 0.52, 0.52))

# Some of the fists go astray where several enemies stand together.
skill("QQTroxUltimate", ultimate(perform=1.6),
      act(TARGET, FIST, every=0.2, seconds=1.4),
      from_level(3, act(chosen("RandomHero", cells=1), FIST, every=0.4, seconds=1.4, follow=True)))
WOUND_UP = per(5, 5, 4)
skill("QQTroxAbility1", passive(BEGINNING),
      act(SELF, asset("CriticalNormalAttack", stack=WOUND_UP, _VFXAtCaster=effect("EnemyRage")),
          on_attacks([nearby(around(1), hurt(per(40, 60, 60), "Physical", vfx="StoneHit"), IsIgnoreMaker=True)], every=WOUND_UP),
          seconds=9999))
