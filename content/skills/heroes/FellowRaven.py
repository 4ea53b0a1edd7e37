from skills.parts import *

# Whoever stands between an enemy that was struck and him is healed while the wing comes back.
CARE = asset("ProjectileAction", Ripples=dict(Speed=6, isRevert=True, TypesOfCollision="AllTeamate"),
             actionWhenHitTeamate=[heal(per(50, 70, 70))])
skill("FellowRavenUltimate", ultimate(look="FarthestEnemies", perform=1),
      last(chosen("FarthestEnemies"), asset(
          "ShadowbladeProjectile", _Tag="FellowUltimate", Interval=per(0, 0, 0.5), Duration=per(0, 0, 0.6),
          shadowBale=dict(Speed=12, Dagger=dict(MaxDaggerPerwave=1), TypesOfCollision="AllEnemies",
                          **flying("BoomerangProjectile", 9)),
          actionWhenHitEnemies=[hurt(per(175, 220, 165), "Physical", vfx="SlashHit")],
          typeAddNewAbilityToTarget="Tracker", ActionOvertimeWhenHitEnemies=[CARE])))

SHINY = [fury(per(20, 30, 30)), from_level(3, heal(80))]
skill("FellowRavenAbility1", passive(BEGINNING),
      act(around(3, "All"), when_dead(ability(act(SELF, *SHINY, vfx="HolyHit"))), every=1, seconds=9999, follow=True))
