from skills.parts import *

STAR = "StarProjectile"

skill("AkylaUltimate", ultimate(look="FarthestEnemies", until_done=True),
      asset("AkylaUltimateAbility", TargetFinder=chosen("FarthestEnemies"), VFXSuriken=effect(STAR, 2),
            Damaged=hurt(say("% attack a hit", 120, 175, 175), "Physical", vfx="SlashHit", Tag="ENE_ULTIMATE"),
            CameraShakeSurikenHit="WeakFast", CameraShakeAkylaPunch="PowerFast",
            IsLevel3=from_level(3, True), RangeTrigger=2, AOEExplosion=around(1),
            VFxExplosion=effect("FireBurst", Scale=[3, 1, 3]),
            ExplosionDamaged=hurt(say("% attack", 110, at=[3]), vfx="FireHit", Tag="ENE_ULTIMATE")))
skill("AkylaAbility1", passive(every_seconds(say("every s", 6))),
      asset("AkylaAbility1", IsLevel2=from_level(2, True), PercentIncreaseDamaged=say_share("+%", 1, at=[2]),
            IsLevel3=from_level(3, True),
            Suriken=shot([hurt(say("% attack", 120, at=[3]), "Physical", vfx="SlashHit")], STAR, 18)))
SAFE = 2  # seconds, after which the cooldown begins
signature("Akyla",
          step("Starts the battle with +{originPercentBuffEvasion}% evasion and critical rate, fading over "
               "{buffDuration} seconds.",
               AkylaSign0=dict(originPercentBuffEvasion=20, originPercentBuffCritRate=20, buffDuration=12)),
          step("Her quick start fades over {buffDuration} seconds.", AkylaSign0=dict(buffDuration=24)),
          step(f"Every {SAFE + 12} seconds she shrugs off a curse or skill, and any others "
               f"for the next {SAFE} seconds.",
               AkylaSign20=dict(immuneSkillDuration=SAFE, immuneSkillCooldown=12,
                                readyCustomEffectSettings=tint("Prepared", [0.5, 0.6, 1, 1]),
                                customEffectSettings=dict(vfxChanges=[dict(vfxSettings=effect("ShadowShield", 9))]))),
          step(f"Shrugs off a curse or skill every {SAFE + 8} seconds.",
               AkylaSign20=dict(immuneSkillCooldown=8)))
