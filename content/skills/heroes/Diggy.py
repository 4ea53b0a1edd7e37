from skills.parts import *

skill("DiggyUltimate", ultimate(look=None),
      last(ALLIES, asset("DiggyShield", PercentBasedOnOriginAttack=say_share("% attack", 2.4, 2.7, 2.7), TimeExsist=6,
                         damageType="All",
                         # A share of the shield, so 270 times as many percent of his attack.
                         PercentHealingPerTick=say("% attack a second", 0.11, 0.11, 0.17, at=[3], factor=270),
                         VfxHeal=effect("HolyHeal"),
                         EffectOnTarget=effect("ShieldHeal", 6))))
skill("DiggyAbility1", passive(every_seconds(7)),
      asset("DiggyAbility1", Term=chosen("LowestHPPercent", say("", 2, 2, 3, at=[3]), "MyForce"),
            brew=dict(PercentAttack=say_share("≥% attack", 0.85, 1.1, 1.1), PercentPerHpFall=0.005,
                      _Defense=dict(TotalTime=4, percent=12),
                      Vfx=effect("HolyHeal"))))
signature("Diggy",
          step("His team's shields hold {ShieldBonus}% more, and having one heals him {RecoveryBasedOnMaxHp}% each "
               "second.", DiggySign0=dict(ShieldBonus=30, _Term=ALLIES, RecoveryBasedOnMaxHp=2)),
          step("Every {Cooldown} seconds he gives new shields to everyone next to him.",
               DiggySign0=dict(Cooldown=8, _FindAlly=around(1, "Teamate"),
                               _ConfigShield=shield(0.1, 6, vfx="ShieldHeal"))),
          step("His team's shields hold {ShieldBonus}% more.", DiggySign0=dict(ShieldBonus=50)),
          step("His new shields go to the whole team.", DiggySign0=dict(_FindAlly=ALLIES)))
