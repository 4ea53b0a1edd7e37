from skills.parts import *

skill("AtharinaUltimate", ultimate(look=None, perform=0.4, until_done=True),
      asset("AtharinaUltimateAbility", Terms=around(2), Duration=2.1, Tick=0.3, MaxUnit=3,
            EffectOnCaster=effect("WindSparks", 2.1),
            DamagedPerTick=hurt(say("% attack a hit", 55, 75, 75), "Physical", vfx="SlashHit", Tag="ENE_ULTIMATE"),
            _GrievousWounds=dict(Duration=4, PercentDecreaseHealing=0.4, EffectOnVictim=effect("PoisonWeakness", 4)),
            EffectRange=effect("WindField", 2.1, Scale=[5, 1, 5]),
            PercentDecreaseDamaged=from_level(3, say("%", 45))))
skill("AtharinaAbility1", passive(BEGINNING),
      asset("AtharinaAbility1", PercentAttackReceive=say("%", 20, 35, 35), ManaReceive=per(20, 40, 40),
            TimeMarked=say("s", 3, 3, 9, at=[3]), TimeToRemarked=0, _Vfx=effect("SlashBurst")))
signature("Atharina",
          step("{PercentRatio:%} of her attack also counts as defence.", AthaSign0=dict(PercentRatio=0.12)),
          step("{PercentRatio:%} of her attack also counts as defence.", AthaSign0=dict(PercentRatio=0.18)),
          step("{PercentRatio:%} of her attack also counts as defence.", AthaSign0=dict(PercentRatio=0.25)),
          step("Whoever hits her burns for {_Burn[Duration]} seconds, more so the stronger they are.",
               AthaSign30=dict(_Burn=dict(PercentBasedOnAttack=0.2, Duration=3, Interval=1, damageType="Magical",
                                          EffectOnVictim=effect("FireBurn", 3)))))
