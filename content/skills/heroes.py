"""The skills of every hero: the ultimate and the first ability, as the hero's texts promise them."""
from .parts import *


def write(skill):
    # --- Those that common heroes share

    skill("RecruitUltimate", ultimate(perform=0.7), act(TARGET, hurt(per(170, 210), "Physical", vfx="SlashHit")))
    skill("RecruitAbility1", passive(BEGINNING), act(SELF, change("Defense", 15, 9999)))

    skill("ScoutUltimate", ultimate(perform=0.7), act(TARGET, shot([hurt(per(180, 220), "Physical")], "ArrowProjectile")))
    skill("ScoutAbility1", passive(BEGINNING), act(SELF, change("AttackSpeed", 10, 9999)))

    skill("AcolyteUltimate", ultimate(perform=0.7, look=None),
          act(chosen("LowestHPPercent", whom="MyForce"), heal(per(160, 200)), vfx="HolyHeal"))
    skill("AcolyteAbility1", passive(BEGINNING), act(SELF, change("PercentManaRegen", 15, 9999)))

    # --- Everybody else has their own

    skill("DurinUltimate", ultimate(),
          act(ahead(3), hurt(per(150, 180, 210), "Physical", vfx="SlashHit", CameraShake="MediumFast"),
              stun(per(1.5, 2, 2))),
          from_level(3, last(chosen("Nearest", whom="Teamate"), shield(0.12, 6))))
    skill("DurinAbility1", passive(hp_below(50), once=True),
          act(SELF, change("PercentDecreaseDamge", per(20, 30, 30), 9999)),
          from_level(3, act(SELF, on_attacks([heal(percent_of_hp=2)], on="OnCaster"), seconds=9999)))

    skill("KhaUltimate", ultimate(perform=0.9, look="LowestHP"),
          last(SELF, leap(chosen("LowestHP"), "Nearby", then=[hurt(60, "Physical", vfx="SlashHit")])),
          act(around(1), hurt(per(170, 210, 210), "Physical", leech=per(0, 0, 30), vfx="SlashHit"), after=0.5))
    skill("KhaAbility1", passive(hp_below(12), once=True),
          act(SELF, state("Immortal", per(3, 4, 4)), vfx="EnemyRage"),
          from_level(3, act(around(2), asset("DebuffHealing", percentDecreaseHealing=50), seconds=6)))

    skill("LynnUltimate", ultimate(perform=0.6),
          act(SELF, change("CriticalRate", flat=30, seconds=8)),
          act(SELF, asset("ExtraNormalAttack", PositionCalculate="Target", Finded=around(3),
                          percentDamaed=per(0.5, 0.5, 0.7), Amount=per(1, 2, 2)), seconds=8))
    skill("LynnAbility1", passive(OTHER_SKILL),
          act(TARGET, shot([hurt(per(80, 110, 110), "Physical"),
                            from_level(3, change("MovementSpeed", -30, 3))], "ArrowProjectile")))

    skill("TolanUltimate", ultimate(),
          last(TARGET, there_and_back([hurt(per(100, 130, 130), "Physical", vfx="SlashHit"),
                                       from_level(3, stun(0.8))])))
    skill("TolanAbility1", passive(every_hits(per(6, 3, 3))),
          act(TARGET, hurt(100, "Physical", vfx="SlashHit")))

    skill("GolemusUltimate", ultimate(perform=1),
          last(chosen("RandomHero"), lob([hurt(per(160, 200, 200), "Physical", vfx="SlashHit"), stun(1.5)])),
          from_level(3, act(around(2), stun(1), after=0.8)))
    skill("GolemusAbility1", passive(BEGINNING),
          last(SELF, shield(per(0.1, 0.15, 0.15), 15, vfx="ShieldStone")),
          act(SELF, change("Defense", 20, 9999)),
          from_level(3, act(SELF, asset("TakeDameByMeleeAttack", PercentApplyAct=0.12, SubAct=stun(0.7)), seconds=9999)))

    skill("HazeUltimate", ultimate(),
          last(TARGET, chain(per(4, 5, 5), [hurt(per(90, 90, 115), vfx="FrostHit"), change("MovementSpeed", -30, 2)])))
    skill("HazeAbility1", passive(OTHER_SKILL),
          act(chosen("RandomHero"), hurt(per(60, 85, 85), vfx="FrostHit"), vfx="FrostBurst"))

    skill("LioniasUltimate", ultimate(perform=1.2),
          act(per(TARGET, TARGET, chosen("Nearest", 2)),
              asset("CreateDamageHasCriticalPercent", PercentBasedOnCasterAttribute=55, damageType="Physical",
                    UseSetting=False, EffectAtTarget=effect("SlashHit")), every=0.2, seconds=1))
    skill("LioniasAbility1", passive(every_seconds(6)),
          act(SELF, change("AttackSpeed", per(20, 20, 30), 4), from_level(2, change("CriticalRate", flat=15, seconds=4))))

    skill("LionaUltimate", ultimate(look=None),
          act(around(2), hurt(per(150, 190, 190), vfx="PoisonHit"), from_level(3, state("Root", 1.5)), vfx="PoisonBurst"))
    skill("LionaAbility1", passive(hp_below(60), once=True),
          act(SELF, asset("DecreaseDamaged", PercentDecrease=25, IsResetWhenEndSkill=True), seconds=per(6, 9, 9)),
          from_level(3, act(SELF, heal(percent_of_hp=10), after=9, seconds=9)))

    skill("DiggyUltimate", ultimate(look=None),
          last(ALLIES, healing_shield(per(110, 140, 140), 6, per(20, 20, 35)), vfx="HolyHeal"))
    skill("DiggyAbility1", passive(every_seconds(9)),
          act(chosen("LowestHPPercent", per(2, 2, 3), "MyForce"), heal(per(60, 80, 80)), change("Defense", 12, 4)))

    skill("FinnUltimate", ultimate(perform=0.7, look="LowestHP"),
          last(SELF, leap(chosen("LowestHP"), "Front", 0.25,
              then=[asset("CreateDamageAndSubAction", PercentBasedOnCasterAttribute=per(230, 280, 280),
                          damageType="Physical", EffectAtTarget=effect("SlashHit"),
                          subActionWhenTargetDead=[from_level(3, asset(
                              "ModifierAttribute", PropertiesChanged=[dict(PropertiesName="Fury", NewValue=40)]))])])))
    skill("FinnAbility1", passive(every_hits(1)),
          act(SELF, change("AttackSpeed", per(2, 3, 3), 9999), change("AttackDamage", per(1.5, 2, 2), 9999)))

    skill("MadhawkUltimate", ultimate(),
          act(chosen("RandomHero", per(3, 4, 4)), shot([hurt(per(120, 120, 130), "Physical"),
              from_level(3, change("AttackSpeed", -35, 3))], "ArrowProjectile")))
    skill("MadhawkAbility1", passive(every_hits(per(5, 5, 4))),
          act(TARGET, hurt(per(50, 70, 70), "Physical", vfx="SlashHit")))

    skill("TomeeUltimate", ultimate(cast=0.8, perform=0.6),
          act(TARGET, shot([hurt(per(230, 280, 320), "Physical")], "ArrowProjectile", 25, pierces=True, distance=14)))
    skill("TomeeAbility1", passive(every_seconds(per(5, 3.5, 3.5))),
          act(SELF, change("AttackDamage", 6, 9999), from_level(3, change("CriticalRate", flat=2, seconds=9999))))

    skill("RagnukUltimate", ultimate(look=None),
          act(around(3), hurt(per(130, 165, 165), vfx="HolyHit"), every=per(0, 0, 0.8), seconds=per(0, 0, 1.2)),
          act(around(3, "MyForce"), heal(per(70, 90, 90)), vfx="HolyHeal"))
    skill("RagnukAbility1", passive(every_seconds(10)),
          last(around(2), place(5, inside=[hurt(35, vfx="HolyHit"), from_level(3, stun(0.4))]), follow=True, vfx_there="HolyField"))

    skill("MrsHazardUltimate", ultimate(look=None),
          act(around(2), burn(per(40, 55, 55), 6, vfx="PoisonBurn"), point=CROWD, vfx_there="PoisonBurst"),
          from_level(3, act(around(3), burn(25, 4, vfx="PoisonBurn"), point=CROWD, after=3)))
    skill("MrsHazardAbility1", passive(every_seconds(7)),
          last(TARGET, chain(per(3, 4, 4), [hurt(50, vfx="PoisonHit")])))

    skill("ZakUltimate", ultimate(perform=1, look="CenterEnemies"),
          last(SELF, leap(chosen("CenterEnemies"), "Nearby", 0.5)),
          act(around(1), hurt(per(140, 180, 180), "Physical", vfx="SlashHit", CameraShake="PowerFast"), stun(1.2), after=0.6),
          from_level(3, act(SELF, change("PercentDecreaseDamge", 20, 5), after=0.6)))
    skill("ZakAbility1", passive(BEGINNING),
          last(SELF, asset("ReactiveArmor", MaxStack=per(4, 6, 6), StackDuration=8, Duration=9999)))

    skill("LorkiUltimate", ultimate(look="LowestHP"),
          act(SELF, state("CantBeChosen", 0.8)),
          last(SELF, leap(chosen("LowestHP"), "BeHind", 0.3, then=[hurt(per(220, 270, 270), "Physical", vfx="SlashHit")]), after=0.2))
    skill("LorkiAbility1", passive(every_hits(per(6, 4, 4))), act(TARGET, state("Silent", per(1.5, 1.5, 2.5))))

    skill("TidusUltimate", ultimate(),
          act(ahead(4), hurt(per(160, 200, 200), vfx="FrostHit"), from_level(3, push(1)), vfx="FrostWave"))
    skill("TidusAbility1", passive(BEGINNING),
          act(SELF, on_attacks([change("AttackSpeed", per(-8, -12, -12), 3)]), seconds=9999))

    skill("KaiserUltimate", ultimate(look="HighestAttackDamage"),
          act(chosen("HighestAttackDamage"), state("Taunt", 4), from_level(3, steal("AttackDamage", 15, 6)),
              asset("ForceCasterAttackTarget", valueModify=dict(TotalTime=4)), seconds=4),
          act(SELF, change("PercentDecreaseDamge", per(15, 30, 30), 4)))
    skill("KaiserAbility1", passive(BEGINNING), act(SELF, change("MagicResist", flat=per(15, 25, 30), seconds=9999)))

    skill("JeathUltimate", ultimate(look=None),
          act(ALLIES, heal(per(90, 120, 120)), vfx="HolyHeal"), act(around(2), state("Terrify", per(1.2, 1.2, 2))))
    skill("JeathAbility1", passive(BEGINNING),
          act(SELF, on_attacks([change("PercentDamageDeal", flat=per(-6, -9, -9), seconds=per(3, 3, 5))]), seconds=9999))

    skill("SuccubusUltimate", ultimate(look=None),
          act(chosen("Nearest", per(2, 2, 3)), state("Mesmerize", per(2, 2.8, 2.8)), steal("AttackDamage", 10, 8), vfx="ShadowBurst"))
    skill("SuccubusAbility1", passive(BEGINNING), act(SELF, change("LifeLeech", flat=per(10, 16, 20), seconds=9999)))

    skill("ElisaUltimate", ultimate(look="LowestDefense"),
          last(SELF, leap(chosen("LowestDefense"), "BeHind", 0.2, then=[hurt(per(240, 290, 290), "Physical", vfx="SlashHit")])),
          from_level(3, act(around(1), hurt(100, "Physical", vfx="SlashHit"), after=0.35)))
    skill("ElisaAbility1", passive(every_hits(3)), act(chosen("LowestHP", cells=1), hurt(per(45, 65, 80), "Physical")))

    skill("TranquiUltimate", ultimate(look=None),
          act(around(2), state("Root", per(1.5, 2.2, 2.2)), from_level(3, asset("BreakShield")), vfx="LightningBurst"),
          act(around(2), hurt(170, vfx="LightningHit"), after=1.2))
    skill("TranquiAbility1", passive(every_hits(per(5, 4, 4))),
          act(chosen("RandomHero", per(1, 1, 2)), hurt(70, vfx="LightningHit")))

    skill("SonataUltimate", ultimate(look=None, perform=1),
          act(chosen("LowestHPPercent", whom="Teamate"),
              asset("Resurrection", TimeToResurrection=2, HpPercentWhenResurrected=per(0.35, 0.5, 0.5),
                    ActWhenResurrected=[from_level(3, asset("ModifierAttribute", PropertiesChanged=[
                        dict(PropertiesName="Fury", NewValue=50)]))]), seconds=15, vfx="HolyHeal"))
    skill("SonataAbility1", passive(BEGINNING, once=True),
          last(chosen("Nearest", per(2, 2, 3), "MyForce"), healing_shield(per(90, 120, 120), 12, 40)))

    skill("ViktorUltimate", ultimate(cast=0.6, look="CenterEnemies"),
          last(around(2), place(4, entering=[change("MovementSpeed", -40, 4)], inside=[hurt(per(50, 65, 65), vfx="LightningHit")],
                                ending=[from_level(3, stun(1))], every=0.8), point=CROWD, follow=True, vfx_there="LightningField"))
    skill("ViktorAbility1", passive(every_hits(4)), last(TARGET, chain(per(2, 3, 4), [hurt(45, vfx="LightningHit")])))

    skill("AresUltimate", ultimate(look=None, perform=1),
          act(around(2), hurt(per(200, 250, 250), "Physical", vfx="FireHit", CameraShake="PowerAvg"), from_level(3, push(1)), vfx="FireBurst"))
    skill("AresAbility1", passive(every_hits(3)), act(SELF, change("AttackDamage", per(4, 6, 6), 9999), from_level(3, heal(percent_of_hp=2))))

    skill("SethUltimate", ultimate(look="FarthestEnemies"),
          last(SELF, leap(chosen("FarthestEnemies"), "Front", 0.3, then=[hurt(per(190, 240, 240), "Physical", vfx="SlashHit")])),
          from_level(3, act(SELF, on_attacks([asset("KillAction")], times=3, chance=8), seconds=6)))
    skill("SethAbility1", passive(BEGINNING), act(SELF, on_attacks([heal(percent_of_hp=per(1, 1.5, 1.5))], on="OnCaster"), seconds=9999))

    skill("OdinUltimate", ultimate(),
          last(TARGET, chain(per(4, 5, 6), [asset("CreateDamageBasedOnHp", IsCaster=False, Type="CurrentHP", PercentFactor=0.05,
                                                  damageType="Magical"), hurt(90, vfx="LightningHit")])))
    skill("OdinAbility1", passive(BEGINNING), act(SELF, change("CriticalRate", flat=per(8, 14, 14), seconds=9999)))
