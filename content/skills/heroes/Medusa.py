from skills.parts import *

skill("MedusaUltimate", ultimate(look="CenterEnemies"),
      act(ahead(4), hurt(10, vfx="PoisonHit"), state("Stone", say("s", 0.5, 0.7, 0.7)),
          from_level(3, asset("TakeMoreDamage", Percent=say_share("+%", 0.4), dmgType="All")),
          seconds=per(0.5, 0.7, 0.7), vfx="PoisonWave"))
# She draws the bow as ever; what leaves it are as many arrows as there are snakes awake. Each earns its share of an
# attack's 10 fury, rounded: below 0.55 a point less, with which she would be weaker than before she learns this.
skill("MedusaAbility1", passive(BEGINNING),
      act(SELF, asset("NagaQueenAttackAction", attackDelay=0.45, offsetFromStart=0.5, projectileActionConfig=dict(
          DarkJavelin=dict(Dagger=dict(MaxDaggerPerwave=say("×", 3, 4, 4), AngleBetweenDagger=20),
                           TypesOfCollision="AllEnemies",
                           Radius=0.2, Speed=16, DistanceConstant=14, IsDestroyWhenHit=True,
                           vfx=effect("PoisonArrowProjectile", 3)),
          actionWhenHitEnemies=[asset("CreateInstanceBasicAttackData", PercentDamaged=say_share("% attack", 0.6),
                                      damageType="Physical"),
                                from_level(3, change("MovementSpeed", say("% a hit", -25), 2)),
                                from_level(3, change("AttackSpeed", -3, 2))])), seconds=9999))
signature("Medusa",
          step("{IgnoreEvasion:%} of her team's hits can't be dodged.",
               MedusaSign0=dict(IgnoreEvasion=0.5, _Term=ALLIES)),
          step("In a group of {AmountAvailable} fighters of either side she hits {PercentIncreaseAttack}% harder, plus "
               "{PercentPerAllies}% for each of the others.",
               MedusaSign10=dict(AmountAvailable=3, _Interval=0.5, PercentIncreaseAttack=20, PercentPerAllies=5,
                                 MaxAllies=5, _Finder=around(2, "All"), _Vfx=effect("EnemyRage", 9999))),
          step("A group of {AmountAvailable} is enough to make her stronger.", MedusaSign10=dict(AmountAvailable=2)),
          step("Company makes her hit {PercentIncreaseAttack}% harder.", MedusaSign10=dict(PercentIncreaseAttack=40)))
