from skills.parts import *

skill("FinnUltimate", ultimate(perform=0.7, look="LowestHP"),
      last(SELF, leap(chosen("LowestHP"), "Front", 0.25,
          then=[asset("CreateDamageAndSubAction", PercentBasedOnCasterAttribute=say("% attack", 230, 305, 355),
                      damageType="Physical", EffectAtTarget=effect("SlashHit"),
                      subActionWhenTargetDead=[from_level(3, fury(70))])])))
skill("FinnAbility1", passive(BEGINNING),
      asset("FinnAbility1", attackDamageBonusPerStack=say("+%", 2, 2, 2.5, at=[1, 3]),
            attackDamageBonusCap=say("+%", 16, 36, 50, at=[2, 3]),
            attackSpeedBonusPerStack=per(2.5, 2.5, 3), attackSpeedBonusCap=per(20, 45, 65)))
signature("Finn",
          step("His ultimate also deals {ultimateDamageNormalize[percentBonusByLostHp]}% of its target's missing "
               "health, but not to the World Boss.",
               FinnSign0=dict(ultimateDamageNormalize=dict(
                   factor=2, percentBonusByLostHp=10, _GrievousWounds=dict(
                       Duration=4, PercentDecreaseHealing=0.4, EffectOnVictim=effect("PoisonWeakness", 4))))),
          step("Below {triggerHPPercent}% health he drains life with his hits for {lifeLeechBuffDuration} seconds, "
               "and warms up faster.",
               FinnSign10=dict(triggerHPPercent=35, lifeLeechBuffFlatValue=20, empowerLifeLeechBuffFlatValue=30,
                               lifeLeechBuffDuration=5, stackCountPerAttack=2,
                               finnTridentVfxSettings=effect("EnemyRage", 5))),
          step("His ultimate also deals {ultimateDamageNormalize[percentBonusByLostHp]}% of its target's missing "
               "health, but not to the World Boss.",
               FinnSign0=dict(ultimateDamageNormalize=dict(percentBonusByLostHp=14))),
          step("Once badly hurt, he drains life for {lifeLeechBuffDuration} seconds.",
               FinnSign10=dict(lifeLeechBuffDuration=8, finnTridentVfxSettings=effect("EnemyRage", 8))))
