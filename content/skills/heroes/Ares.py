from skills.parts import *

skill("AresUltimate", ultimate(until_done=True),
      asset("AresUltimateAbility", TargetFinder=TARGET, VFXSpears=effect("JavelinProjectile", 3),
            BackDistance=4.4, RangeCollision=2.5, SpearsImpact=effect("SlashHit"),
            VFX_DisAppear=effect("FireBurst"), VFX_Shield=effect("ShieldFire", 5), VFX_Explosion=effect("FireBurst"),
            CameraShakeWhenFly="WeakFast", CameraShakeWhenSpearHit="MediumFast",
            CameraShakeGrounded="PowerAvg",
            Damaged=hurt(say("% attack", 210), "Physical", vfx="FireHit", Tag="ENE_ULTIMATE"),
            IsLevel2=from_level(2, True),
            Ignite=dict(PercentMaxHP=say_share("% health a second", 0.02, at=[2]), Duration=4, Interval=1,
                        damageType="Magical", IsGrievousWounds=per(False, False, True),
                        EffectOnVictim=effect("FireBurn", 4))))
skill("AresAbility1", passive(BEGINNING),
      act(SELF, on_attacks([nearby(
          around(7, "Teamate"), change("AttackSpeed", say("+% a hit", 2, 3, 3), 3),
          from_level(3, change("CriticalRate", flat=say("+% a hit", 2), seconds=3)))],
          on="OnCaster"), seconds=9999))
signature("Ares",
          step("Allies behind him attack {PercentIncreaseAttackSpeed}% faster. {AmountProximity} of them make him "
               "unstoppable.",
               AresSign0=dict(BeHind=60, PercentIncreaseAttackSpeed=10, AmountProximity=3,
                              _Term=asset("JustAliveTerm", Range=99), _Vfx=effect("EnemyRage", 9999),
                              _VfxOnAres=effect("FireSparks", 9999))),
          step("Allies behind him also gain {PercentIncreaseCritical}% critical rate.",
               AresSign0=dict(PercentIncreaseCritical=6)),
          step("In a group of {AmountAvailable} fighters of either side he is also unstoppable and heals "
               "{PercenRecovery:%} of his health each second.",
               AresSign20=dict(AmountAvailable=4, _Interval=0.5, PercenRecovery=0.02, _Finder=around(2, "All"))),
          step("Allies behind him attack {PercentIncreaseAttackSpeed}% faster.",
               AresSign0=dict(PercentIncreaseAttackSpeed=15)))
