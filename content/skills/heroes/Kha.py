from skills.parts import *

skill("KhaUltimate", ultimate(perform=0.9, look="LowestHP"),
      last(SELF, leap(chosen("LowestHP"), "Nearby", then=[hurt(45, "Physical", vfx="SlashHit")])),
      act(around(1), hurt(per(160, 185, 185), "Physical", leech=per(0, 0, 30), vfx="SlashHit"), after=0.5, vfx="SlashBurst"))
skill("KhaAbility1", passive(BEGINNING, IsCompletedWhenAbilityCompleted=True),
      asset("KhaAbility1", TimeIgnoreDamaged=per(3, 4, 4), hpPercentTrigger=12, isAbilityLv3=from_level(3, True),
            effectOnNormalAttackConfig=from_level(3, on_attacks([change("PercentHealingIsAmplified", -50, 4)]))))
signature("KhaSign0", "KhaSign0", percentMaxHealthHeal=25, percentMissingHPForBonus=10, percentAttackDamageBonus=4, percentCrititalRateBonus=2)
