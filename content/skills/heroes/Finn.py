from skills.parts import *

skill("FinnUltimate", ultimate(perform=0.7, look="LowestHP"),
      last(SELF, leap(chosen("LowestHP"), "Front", 0.25,
          then=[asset("CreateDamageAndSubAction", PercentBasedOnCasterAttribute=per(230, 280, 280),
                      damageType="Physical", EffectAtTarget=effect("SlashHit"),
                      subActionWhenTargetDead=[from_level(3, fury(40))])])))
skill("FinnAbility1", passive(BEGINNING),
      asset("FinnAbility1", attackDamageBonusPerStack=per(1.5, 1.5, 2), attackDamageBonusCap=per(18, 30, 45),
            attackSpeedBonusPerStack=per(2, 2, 2.5), attackSpeedBonusCap=per(24, 40, 60)))
signature("FinnSign0", "FinnSign0", ultimateDamageNormalize=dict(
    factor=2, percentBonusByLostHp=12, _GrievousWounds=dict(Duration=4, PercentDecreaseHealing=0.4)))
signature("FinnSign10", "FinnSign10", triggerHPPercent=35, lifeLeechBuffFlatValue=20, empowerLifeLeechBuffFlatValue=30,
          lifeLeechBuffDuration=6, stackCountPerAttack=2, finnTridentVfxSettings=effect("EnemyRage", 6))
