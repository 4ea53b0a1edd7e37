from skills.parts import *

skill("LeoricUltimate", ultimate(cast=0.5),
      act(ahead(2, 140), hurt(say("% attack", 115, 170, 170), "Physical", vfx="StoneHit", CameraShake="PowerAvg"),
          stun(say("s", 0.9, 0.9, 1.5)),
          vfx="StoneBurst"))
RISE = dict(TimeToResurrection=2, HpPercentWhenResurrected=say_share("% health", 0.2, 0.35, 0.35),
            ActWhenResurrected=[asset("DeathDefied", timeExists=0.8)], vfx=[effect("ShadowBurn", 2, dummyName="root")])
LAST_CURSE = nearby(around(2), burn(say("% attack a second", 70), 5, vfx="ShadowBurn"),
                    EffectAtPosition=effect("ShadowBurst"))
skill("LeoricAbility1", passive(BEGINNING),
      act(SELF, asset(per("Resurrection", "Resurrection", "LeoricPassive1Level3"), **RISE,
                      ActWhenDead=from_level(3, [LAST_CURSE])), seconds=9999))
SORROW = 10
signature("Leoric",
          step("Curses the weakest enemy for {curseDuration} seconds. It also takes {percentDamageTransfer}% of the "
               "damage that he takes.",
               LeoricSign0=dict(curseDuration=15, percentDamageTransfer=30,
                                curseOnEnemyVFXSettings=effect("ShadowBurn", 9999),
                                curseProjectileActionConfig=asset("LeoricCurseProjectileAction",
                                                                  curseProjectile=dict(Speed=9,
                                                                                       TypesOfCollision="Target",
                                                                                       **flying("ShadowProjectile"))))),
          step(f"Allies take {SORROW}% less damage. Where it is physical, he takes it for them.",
               act(around(7, "Teamate"), asset("AbsorbDamageTeamate", PercentDecrease=SORROW, type="Physical"),
                   seconds=9999)),
          step("Has {percentMaxHpIncrease}% more health.", LeoricSign20=dict(percentMaxHpIncrease=15)),
          step("The curse moves on when its bearer falls.", LeoricSign0=dict(isSign30=True)))
