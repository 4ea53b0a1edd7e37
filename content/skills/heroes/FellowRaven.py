from skills.parts import *

ONE_WING = say_share("% attack", 1.75, 2.2)
skill("FellowRavenUltimate", ultimate(look="FarthestEnemies", perform=1),
      last(chosen("FarthestEnemies"), asset(
          "FellowRavenUltimate", _Tag="FellowUltimate", Interval=per(0, 0, 0.5), Duration=per(0, 0, 0.6),
          ShakepWave="MediumFast", PercentBasedOnCasterAttribute=per(ONE_WING, ONE_WING, say_share("% attack a hit", 1.65)),
          damageType="Physical",
          PercentLifeLeech=say_share("%", 0.4, 0.5, 0.5),
          boomerang=dict(Speed=12, Radius=0.8, **flying("BoomerangProjectile", 9)))))

SHINY = [fury(say("", 20, 30, 30)), from_level(3, heal(say("% attack", 80)))]
skill("FellowRavenAbility1", passive(BEGINNING),
      act(around(3, "IgnoreCaster"), when_dead(ability(act(SELF, *SHINY, vfx="HolyHit"))), every=1, seconds=9999, follow=True))
signature("FellowRaven",
          step("His ultimate hurts {PercentPerUnitAlive[1]}% more for every enemy beyond the first.",
               FellowSign0=dict(PercentPerUnitAlive=[9 * enemies for enemies in range(7)],
                                PercentIncreaseDamaged=dict(modifierDamaged=UNCHANGED, modifierCCTimer=UNCHANGED,
                                                            canCritical=UNCHANGED))),
          step("His ultimate hurts {PercentPerUnitAlive[1]}% more for every enemy beyond the first.",
               FellowSign0=dict(PercentPerUnitAlive=[15 * enemies for enemies in range(7)])),
          step("Begins each battle with 40 fury.", act(SELF, fury(40))),
          step("His ultimate hurts {PercentPerUnitAlive[0]}% more even when only one enemy is left.",
               FellowSign0=dict(PercentPerUnitAlive=[30 + 15 * enemies for enemies in range(7)])))
