from skills.parts import *

skill("SethUltimate", ultimate(look="FarthestEnemies", until_done=True),
      asset("SethUltimateAbility", FindTarget=chosen("FarthestEnemies"), Speed=16, Duration=0.3,
            HandFx=effect("HolyChain", 3), CameraShakeReached="PowerFast",
            Damaged=hurt(say("% attack", 180, 230, 230), "Physical", vfx="SlashHit", Tag="ENE_ULTIMATE"),
            Shield=asset("BuffShield", damageType="All", EffectOnTarget=effect("ShieldHoly", 4)),
            IsLevel3=from_level(3, True), PercentHPTriggerDead=say("≤% health", 30, at=[3]), PercentManaRestore=0.5))
skill("SethAbility1", passive(BEGINNING),
      asset("SethAbility1", VfxSould=effect("HealProjectile", 9), VfxHeal=effect("HolyHeal"),
            PercenlHealBasedOnMaxHp=say_share("% health", 0.2, 0.22, 0.22), ManaReceive=say("", 0, 15, 15),
            Speed=9, PercentReceiveStats=say_share("%", 0, 0, 0.06)))
signature("Seth",
          step("{lifeLeechBuffFlatValue}% of his hook's damage heals him, and he gains a shield for {shieldDuration} "
               "seconds.",
               SethSign0=dict(lifeLeechBuffFlatValue=30, percentShieldByAttack=100, shieldDuration=5)),
          step("The shield after his hook holds {percentShieldByAttack}% of his attack.",
               SethSign0=dict(percentShieldByAttack=160)),
          step("{lifeLeechBuffFlatValue}% of his hook's damage heals him.", SethSign0=dict(lifeLeechBuffFlatValue=60)),
          step("Killing with his hook terrifies nearby enemies for {terrifyTime} seconds.",
               SethSign0=dict(isSign30=True, terrifyRange=3, terrifyTime=1.8,
                              bloodShedVfxSettings=effect("ShadowBurst", Scale=[7, 1, 7]))))
