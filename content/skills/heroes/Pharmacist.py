from skills.parts import *

TIME = per(5, 5, 7)
skill("PharmacistUltimate", ultimate(look=None),
      last(SELF, asset("ModifierAttributeOT", TimeExists=TIME, effectInTarget=effect("PoisonBurst"),
                       PropertiesChanged=[dict(PropertiesName="PercentHealingIsAmplified", NewValue=per(30, 45, 45))]),
           asset("BuffShield", flatDamage=per(60, 90, 90), PercentBasedOnCasterDefense=200, TimeExsist=TIME,
                 damageType="All", EffectOnTarget=effect("ShieldHeal", TIME))),
      act(SELF, asset("BuffAttackSpeed", Percent=per(-30, -45, -45), Duration=TIME),
          asset("ConvertDamagedToHp", PercentDecrease=per(15, 22, 22), PercentConvert=0.5, IsResetWhenEndSkill=True),
          seconds=TIME))
skill("PharmacistAbility1", passive(BEGINNING),
      last(around(1), keep_hurting(per(30, 30, 40), 9999, vfx="PoisonHit"), follow=True),
      act(SELF, asset("CreateDamageBasedOnHp", Type="CurrentHP", PercentFactor=per(0.012, 0.012, 0.006),
                      damageType="Pure"), every=1, seconds=9999),
      from_level(2, act(around(1), hurt(70, vfx="PoisonHit"), every=6, seconds=9999, vfx="PoisonBurst")))
