from skills.parts import *

skill("FinnUltimate", ultimate(perform=0.7, look="LowestHP"),
      last(SELF, leap(chosen("LowestHP"), "Front", 0.25,
          then=[asset("CreateDamageAndSubAction", PercentBasedOnCasterAttribute=per(230, 280, 280),
                      damageType="Physical", EffectAtTarget=effect("SlashHit"),
                      subActionWhenTargetDead=[from_level(3, asset(
                          "ModifierAttribute", PropertiesChanged=[dict(PropertiesName="Fury", NewValue=40)]))])])))
skill("FinnAbility1", passive(every_hits(1)),
      act(SELF, change("AttackSpeed", per(2, 3, 3), 9999), change("AttackDamage", per(1.5, 2, 2), 9999)))
