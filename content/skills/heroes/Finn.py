from skills.parts import *

skill("FinnUltimate", ultimate(perform=0.7, look="LowestHP"),
      last(SELF, leap(chosen("LowestHP"), "Front", 0.25,
          then=[asset("CreateDamageAndSubAction", PercentBasedOnCasterAttribute=per(230, 280, 280),
                      damageType="Physical", EffectAtTarget=effect("SlashHit"),
                      subActionWhenTargetDead=[from_level(3, fury(40))])])))
# He is warm after so many blows and gets no warmer.
skill("FinnAbility1", passive(BEGINNING),
      act(SELF, on_attacks([change("AttackSpeed", 2, 9999), change("AttackDamage", 1.5, 9999)], on="OnCaster", times=per(12, 20, 20)),
          from_level(3, change("AttackSpeed", 20, 9999)), from_level(3, change("AttackDamage", 15, 9999)), seconds=9999))
