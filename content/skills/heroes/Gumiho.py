from skills.parts import *

BEWITCHED = 2
skill("GumihoUltimate", ultimate(look=None, type="GumihoUltimate"),
      asset("GumihoUltimateAbility", MesmerizeTime=say("s", BEWITCHED), SilentTime=BEWITCHED,
            PercentAttackInCrease=from_level(3, say("+%", 60)),
            _Term=chosen("Nearest", 3), _Damaged=hurt(say("% attack", 60, 95, 95, at=[2]), vfx="FireHit"),
            _Knot=dict(Speed=10, MaxProjectile=-1, **flying("FireProjectile"))))
skill("GumihoAbility1", passive(BEGINNING),
      act(SELF, asset("AllureAction", MagicResist=dict(TotalTime=4, flatValue=-15), IsDecreaseDamagedFromAnother=True,
                      PercentDecreaseDamaged=say_share("%", 0.12, 0.18, 0.18), Vfx=effect("FireWeakness", 4)), seconds=9999),
      act(SELF, state("CantBeChosen", say("s", 1.2, 2, 2)), every=8, seconds=9999),
      from_level(3, act(SELF, change("Evasion", flat=say("+%", 10), seconds=9999))))
signature("Gumiho",
          step("Everyone her skills hit leaves her a wisp. Each makes her {PercentAttack}% stronger, up to "
               "{MaxSpirit}.",
               GumihoSign0=dict(PercentAttack=3, MaxSpirit=9, AmountSpiritTrigger=99,
                                _Soul=effect("FireProjectile", 9999))),
          step("Every {CooldownTime} seconds she uses her ultimate for free on a new enemy nearby.",
               GumihoSign0=dict(CooldownTime=10, Term=around(3))),
          step("With {AmountSpiritTrigger} wisps her flames fly straight through everybody.",
               GumihoSign0=dict(AmountSpiritTrigger=6,
                                _Knot=dict(Speed=11, DistanceConstant=9, TypesOfCollision="AllEnemies",
                                           MaxProjectile=-1, Dagger=dict(MaxDaggerPerwave=3, AngleBetweenDagger=20),
                                           vfx=effect("FireProjectile", 5)))),
          step("Each wisp makes her {PercentAttack}% stronger.", GumihoSign0=dict(PercentAttack=5)))
