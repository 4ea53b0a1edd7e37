from skills.parts import *

LEAVES = per(1.2, 1.8, 1.8)
skill("TalonUltimate", ultimate(perform=1),
      last(SELF, leap(TARGET, "BeHind", 0.3)),
      last(TARGET, asset("DoCreateDamage", PercentBasedOnCasterAttribute=per(38, 32, 32), Duration=LEAVES, Interval=0.3,
                         damageType="Physical", EffectAtTarget=effect("SlashHit")), after=0.3),
      from_level(3, act(TARGET, hurt_critically(45, chance=100),
                        after=2.4)))
skill("TalonAbility1", passive(BEGINNING),
      act(SELF, asset("DodgeNormalAttack", stack=5),
          asset("IncreaseNormalAttackDamaged", stack=3, percentBonusDamaged=per(0.015, 0.02, 0.02)),
          from_level(3, change("Evasion", flat=10, seconds=9999)), seconds=9999))
