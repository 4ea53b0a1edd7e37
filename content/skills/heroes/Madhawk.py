from skills.parts import *

skill("MadhawkUltimate", ultimate(),
      last(chosen("RandomHero", per(3, 4, 4)), shot([hurt(per(120, 120, 130), "Physical", vfx="Hawk"),
          from_level(3, change("AttackSpeed", -35, 3))], "HawkProjectile")))
skill("MadhawkAbility1", passive(every_attacks(per(5, 5, 3))),
      act(TARGET, asset("MadhawkPassive", PercentBasedOnCasterAttribute=per(0.5, 0.9, 0.9),
                        EffectOnTarget=effect("Hawk"))))
