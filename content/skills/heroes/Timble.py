from skills.parts import *

skill("TimbleUltimate", ultimate(look=None, perform=1),
      told(act(around(2), hurt(per(130, 165, 165), vfx="FireHit"),
          asset("ArdentBurn", ardentBurned=dict(PercentBasedOnTarget=0.015, hpType="Maximum", Duration=4, Interval=1,
                                                damageType="Magical", EffectOnVictim=effect("FireBurn", 4))),
          from_level(3, change("Defense", -25, 5)), vfx="FireBurst")))
skill("TimbleAbility1", passive(BEGINNING),
      asset("TimbleAbility1", maxStack=6, stackDuration=8, percentDefenseBonusPerStack=per(3, 6, 6),
            percentRecoveryBonusPerStack=0.3, isAbilityLv3=from_level(3, True), shieldCooldown=10,
            timbleShieldConfig=asset("TimbleShieldByAttackOrDefense", PercentBasedOnCasterAttackDamage=60,
                                     PercentBasedOnCasterDefense=150, damageType="All", TimeExsist=5,
                                     EffectOnTarget=effect("ShieldStone", 5))))
signature("TimbleSign0", "TimbleSign0", BurstDamaged=hurt(40, vfx="FireHit"), _Burned=dict(
    PercentBasedOnAttack=0.2, PercentDamagedWhenReApply=0.35, Duration=6, Interval=1, damageType="Magical", EffectOnVictim=effect("FireBurn", 6)))
