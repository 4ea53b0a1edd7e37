from skills.parts import *

skill("TalonUltimate", ultimate(perform=1),
      last(SELF, leap(TARGET, "BeHind", 0.3)),
      last(TARGET, asset("DoCreateDamage", PercentBasedOnCasterAttribute=say("% attack a hit", 82), Duration=1.2,
                         Interval=say("every s", 0.3, 0.2, 0.2, at=[2]),
                         damageType="Physical", EffectAtTarget=effect("SlashHit")), after=0.3),
      from_level(3, act(TARGET, hurt_critically(say("% attack", 45, factor=2), chance=100),
                        after=1.8)))
skill("TalonAbility1", passive(BEGINNING),
      act(SELF, asset("DodgeNormalAttack", stack=7),
          asset("IncreaseNormalAttackDamaged", stack=3, percentBonusDamaged=say_share("% target's health", 0.012, 0.026, 0.026)),
          from_level(3, change("Evasion", flat=say("+%", 8), seconds=9999)), seconds=9999))
