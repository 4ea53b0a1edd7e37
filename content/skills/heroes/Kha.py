from skills.parts import *

skill("KhaUltimate", ultimate(perform=0.9, look="LowestHP"),
      last(SELF, leap(chosen("LowestHP"), "Nearby", then=[hurt(45, "Physical", vfx="SlashHit")])),
      act(around(1), hurt(say("% attack", 155, 205, 205), "Physical", vfx="SlashHit"),
          from_level(3, nearby(SELF, heal(say("% attack a hit", 100)))),
          after=0.5, vfx="SlashBurst"))
skill("KhaAbility1", passive(BEGINNING, IsCompletedWhenAbilityCompleted=True),
      asset("KhaAbility1", TimeIgnoreDamaged=say("s", 3, 4, 4), hpPercentTrigger=12, isAbilityLv3=from_level(3, True),
            ignoreDameEffectSettings=tint("NotToday", [1, 0.5, 0.45, 1]),
            effectOnNormalAttackConfig=from_level(3, on_attacks([change("PercentHealingIsAmplified", -50, 4)]))))
signature("Kha",
          step("Hits {percentAttackDamageBonus}% harder for every {percentMissingHPForBonus}% of health he is missing.",
               KhaSign0=dict(percentMissingHPForBonus=10, percentAttackDamageBonus=4)),
          step("Each missing {percentMissingHPForBonus}% also adds {percentCrititalRateBonus}% critical rate.",
               KhaSign0=dict(percentCrititalRateBonus=2)),
          step("Heals {percentMaxHealthHeal}% of his health when his last stand ends.",
               KhaSign0=dict(percentMaxHealthHeal=25)),
          step("Heals {percentMaxHealthHeal}% of his health when his last stand ends.",
               KhaSign0=dict(percentMaxHealthHeal=40)))
