from skills.parts import *

skill("ChironUltimate", ultimate(look=None),
      asset("ChironUltimateAbility", Targets=asset("SyllabearLink", Range=7),
            PercentHealing=say_share("≥% attack", 0.55, 1, 1),
            PercentExtra=0.06, PercentExtraHealChiron=from_level(3, 1), RangeTaunt=3, TimeTaunt=3,
            _HealingEFfect=effect("HolyHeal"), _EffectOnChiron=effect("EnemyRage")))
skill("ChironAbility1", passive(BEGINNING),
      asset("ChironAbility1", MaxStack=30, StackTrigger=say("every hits", 8, 8, 6),
            _Shield=asset("ChironShield", PercentHPBasedOn=say_share("% health", 0.06, 0.09, 0.09),
                          PercentReflectionDamaged=0.02,
                          TypeReflection="Magical", TimeExsist=5, damageType="All",
                          EffectOnTarget=effect("ShieldStone", 5))))
signature("Chiron",
          step("Enemies near him attack {PercentAttackSpeedDecrease}% slower, and each gives him {PercentDefense}% "
               "more defence.", ChironSign0=dict(_Term=around(2), PercentDefense=3, PercentAttackSpeedDecrease=12)),
          step("Each enemy near him gives him {PercentDefense}% more defence.", ChironSign0=dict(PercentDefense=6)),
          step("Enemies near him attack {PercentAttackSpeedDecrease}% slower.",
               ChironSign0=dict(PercentAttackSpeedDecrease=18)),
          step("After his ultimate melee allies take {PercentDecreaseDamaged}% less damage and heal "
               "{PercentHealingAmplified}% more.",
               ChironSign0=dict(IsLevel30=True, PercentDecreaseDamaged=12, PercentHealingAmplified=15,
                                _Vfx=effect("HealProjectile", 1))))
