from skills.parts import *

skill("FellowRavenUltimate", ultimate(look="FarthestEnemies", perform=1),
      last(chosen("FarthestEnemies"), asset(
          "FellowRavenUltimate", _Tag="FellowUltimate", Interval=per(0, 0, 0.5), Duration=per(0, 0, 0.6),
          PercentBasedOnCasterAttribute=per(1.75, 2.2, 1.65), damageType="Physical", PercentLifeLeech=per(0.4, 0.5, 0.5),
          boomerang=dict(Speed=12, Radius=0.8, **flying("BoomerangProjectile", 9)))))

SHINY = [fury(per(20, 30, 30)), from_level(3, heal(80))]
skill("FellowRavenAbility1", passive(BEGINNING),
      act(around(3, "All"), when_dead(ability(act(SELF, *SHINY, vfx="HolyHit"))), every=1, seconds=9999, follow=True))
signature("FellowSign0", "FellowSign0", PercentPerUnitAlive=[0, 6, 12, 18, 24, 30, 36], PercentIncreaseDamaged=dict(
    modifierDamaged=UNCHANGED, modifierCCTimer=UNCHANGED, canCritical=UNCHANGED))
