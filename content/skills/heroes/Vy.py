from skills.parts import *

skill("VyUltimate", ultimate(look="FarthestEnemies", until_done=True),
      asset("VyUltimateAbility", chargeSpeed=14, _findTarget=chosen("FarthestEnemies"), _findTargetsKnockAside=around(0),
            _damageActionKnockAside=hurt(60, "Physical", vfx="SlashHit"), distanceKnockAside=2, durationKnockAside=0.4,
            durationStunKnockAside=0.6, durationKnockUp=per(0.6, 0.9, 0.9), durationStunKnockUp=say("s", 0.9, 1.1, 1.1),
            knockupHeight=per(2, 3, 3),
            _damageActionKnockUp=hurt(say("% attack", 135, 170, 170), "Physical", vfx="SlashHit"),
            _shield=from_level(3, shield(say_share("% health", 0.07), 4)), vfxLink=effect("SlashChain", 2),
            vfxOnHand=effect("WindSparks", 0.5, RigName="LeftHand"),
            vfxKnockUp=effect("WindBurst"), vfxKnockAside=effect("WindBurst"), _VfxVy_TitaniumGaunlet=effect("StoneBurst"),
            CameraShakePerUnitShock="WeakFast", CameraShakePunch="PowerAvg", CameraShakeGrounded="MediumFast"))
skill("VyAbility1", passive(BEGINNING),
      asset("VyAbility1", MaxHpIncreaseSpeed=1, MaxHPIncreaseVolume=say("≤+%", 25), TimeToStartRegenHp=per(9999, 10, 10),
            PercentHpRegenBasedOnMaxHp=say_share("% health a second", 0.007, at=[2]),
            TimeToStartImmunity=say("s", 9999, 9999, 15, at=[3]), vfxRegen=effect("HolyHeal"),
            vfxImmune=effect("HolyBurst")))
signature("Vy",
          step("Each ultimate makes her attack {VySign0[attackSpeedBuffPercent]}% faster for {buffDuration} seconds.",
               VySign0=dict(buffDuration=6, attackSpeedBuffPercent=25)),
          step("Each ultimate also makes her hit {VySign0[attackDamageBuffPercent]}% harder.",
               VySign0=dict(attackDamageBuffPercent=15)),
          step("Every {removeDebuffCooldown} seconds she shrugs off whatever would hold her, and gains a shield.",
               VySign20=dict(removeDebuffCooldown=12, createShieldConfig=shield(0.1, 5),
                             titaniumGaunletVfxSettings=effect("StoneBurst"))),
          step("Each ultimate makes her {attackSpeedBuffPercent}% faster and {attackDamageBuffPercent}% stronger for "
               "good, up to {maxStack} times.",
               VySign30=dict(maxStack=5, attackSpeedBuffPercent=6, attackDamageBuffPercent=4)))
