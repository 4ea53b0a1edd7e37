from skills.parts import *

skill("TimbleUltimate", ultimate(look=None, perform=1),
      act(around(2), hurt(per(130, 165, 165), vfx="FireHit"),
          asset("ArdentBurn", ardentBurned=dict(PercentBasedOnTarget=0.015, hpType="Maximum", Duration=4, Interval=1,
                                                damageType="Magical", EffectOnVictim=effect("FireBurn", 4))),
          from_level(3, change("Defense", -25, 5)), vfx="FireBurst"))
skill("TimbleAbility1", passive(BEGINNING),
      last(SELF, asset("ReactiveArmor", MaxStack=6, PercentDefensePerStack=per(3, 6, 6), PercentHpRegenPerStack=0.01,
                       StackDuration=8, Duration=9999)),
      from_level(3, act(SELF, when_struck(shield(0.08, 5, vfx="ShieldStone"), chance=8), seconds=9999)))
