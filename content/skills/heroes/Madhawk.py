from skills.parts import *

skill("MadhawkUltimate", ultimate(),
      last(chosen("RandomHero", say("×", 3, 4, 4)),
           shot([hurt(say("% attack", 120, 120, 130), "Physical", vfx="Hawk"),
          from_level(3, change("AttackSpeed", say("%", -35), 3))], "HawkProjectile")))
skill("MadhawkAbility1", passive(every_attacks(say("every hits", 5, 5, 3))),
      act(TARGET, asset("MadhawkPassive", PercentBasedOnCasterAttribute=say_share("% attack", 0.5, 0.9, 0.9),
                        EffectOnTarget=effect("Hawk"))))
