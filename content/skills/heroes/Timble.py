from skills.parts import *

skill("TimbleUltimate", ultimate(look=None, perform=1),
      told(act(around(2), hurt(say("% attack", 130, 165, 165), vfx="FireHit"),
          asset("ArdentBurn", ardentBurned=dict(PercentBasedOnTarget=say_share("% health a second", 0.015),
                                                hpType="Maximum", Duration=4, Interval=1, damageType="Magical",
                                                EffectOnVictim=effect("FireBurn", 4))),
          from_level(3, change("Defense", say("%", -25), 5)), vfx="FireBurst")))
skill("TimbleAbility1", passive(BEGINNING),
      asset("TimbleAbility1", maxStack=6, stackDuration=8, percentDefenseBonusPerStack=say("+% defence", 3, 6, 6),
            percentRecoveryBonusPerStack=0.3, isAbilityLv3=from_level(3, True), shieldCooldown=10,
            timbleShieldConfig=asset("TimbleShieldByAttackOrDefense", PercentBasedOnCasterAttackDamage=60,
                                     PercentBasedOnCasterDefense=150, damageType="All", TimeExsist=5,
                                     EffectOnTarget=effect("ShieldStone", 5))))
signature("Timble",
          step("His ultimate sets enemies on fire, for {_Burned[PercentBasedOnAttack]:%} of his attack each second.",
               TimbleSign0=dict(_Burned=dict(PercentBasedOnAttack=0.25, PercentDamagedWhenReApply=0.25, Duration=6,
                                             Interval=1, damageType="Magical", EffectOnVictim=effect("FireBurn", 6)))),
          step("Each further ultimate hurts them for another {BurstDamaged[PercentBasedOnCasterAttribute]}% of his "
               "attack.", TimbleSign0=dict(BurstDamaged=hurt(80, vfx="FireHit"))),
          step("Each further ultimate stokes the fire to {_Burned[PercentDamagedWhenReApply]:%} of his attack.",
               TimbleSign0=dict(_Burned=dict(PercentDamagedWhenReApply=0.5))),
          step("His fire burns for {_Burned[PercentBasedOnAttack]:%} of his attack from the start, and for "
               "{_Burned[Duration]} seconds.",
               TimbleSign0=dict(_Burned=dict(PercentBasedOnAttack=0.4, Duration=10,
                                             EffectOnVictim=effect("FireBurn", 10)))))
