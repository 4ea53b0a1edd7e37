from skills.parts import *

skill("TolanUltimate", ultimate(),
      last(TARGET, asset("ShadowbladeProjectile",
                         shadowBale=dict(Speed=12, Dagger=dict(MaxDaggerPerwave=1), TypesOfCollision="AllEnemies",
                                         **flying("SlashProjectile", 9)),
                         actionWhenHitEnemies=[hurt(say("% attack a hit", 120, 170, 170), "Physical", vfx="SlashHit")],
                         HitWhenBack=nearby(around(0), hurt(per(120, 170, 170), "Physical", vfx="SlashHit"),
                                            from_level(3, stun(say("s", 0.8)))))))
skill("TolanAbility1", passive(every_attacks(say("every hits", 6, 3, 3))),
      act(TARGET, per(*[hurt(100, "Physical", vfx="SlashHit")] * 2, hurt_critically(75, chance=100))))
SISTER = dict(Speed=13, TypesOfCollision="OwnerAndAllEnemies", vfx=effect("KnifeProjectile", 60))
CALL = asset("ShadowbladeProjectile",
             shadowBale=dict(Speed=14, Dagger=dict(MaxDaggerPerwave=1), TypesOfCollision="AllEnemies",
                             **flying("SlashProjectile", 9)))
signature("Tolan",
          step("Every {attackCountToThrowKnife} hits he throws a knife for {percentKnifeDamageBasedOnAttack}% of his "
               "attack. Within {tolanKnifeLifetime} seconds, his ultimate can call it home, through everyone in its "
               "way.",
               TolanSign0=dict(attackCountToThrowKnife=5, totalKnifePerThrowAction=1,
                               percentKnifeDamageBasedOnAttack=60, totalKnifeToStun=3, tolanKnifeLifetime=15,
                               tolanKnifeRange=4,
                               tolanKnifeActionConfig=asset("ConditionalSwingbackProjectileAction",
                                                            conditionalSwingbackProjectile=SISTER),
                               tolanKnifeDamageConfig=hurt(60, "Physical", vfx="SlashHit"),
                               tolanUltimateDamageConfig=hurt(80, "Physical", vfx="SlashHit"),
                               tolanUltimateStunConfig=stun(1), farthestIn3Cell=chosen("FarthestEnemies"),
                               shadowbladeProjectileActionConfig=CALL)),
          step("Every {totalKnifeToHeal} knives he catches heal him by {percentKnifeHealBasedOnAttack}% of his attack.",
               TolanSign0=dict(totalKnifeToHeal=2, percentKnifeHealBasedOnAttack=80)),
          step("Throws a knife every {attackCountToThrowKnife} hits.", TolanSign0=dict(attackCountToThrowKnife=4)),
          step("Throws two knives at once.", TolanSign0=dict(totalKnifePerThrowAction=2)))
