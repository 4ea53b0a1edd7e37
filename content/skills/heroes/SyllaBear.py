from skills.parts import *

skill("SyllaBearUltimate", ultimate(look=None),
      asset("SyllaBearUltimate", ragingBaseDuration=8, ragingDurationExtend=2,
            effectUltimateStart="SyllaBear.Rage", effectUltimateAura="SyllaBear.Aura",
            increaseArmor=change("Defense", say("+% defence", 25, 50, 50), 9999, IsResetWhenEndSkill=True),
            increaseMaxHp=asset("IncreaseMaxHP", PercentMaxHP=per(0.05, 0.1, 0.1)),
            increaseAttackRange=asset("ModifyAttackRange", range=1, IsResetWhenCompleted=True),
            ragingLook=asset("ChangeMaterials", materialToChange=dict(name="Raging", colors={"_Color": [1, 0.6, 0.5, 1]})),
            rootAttack=on_attacks([state("Root", 0.8),
                                   from_level(3, hurt(say("% attack", 25), "Physical", vfx="SlashHit")),
                                   from_level(3, nearby(SELF, heal(percent_of_hp=2)))], every=2, vfx="PoisonRage")))
skill("SyllaBearAbility1", passive(BEGINNING),
      asset("SyllabearAbility1", ChargeMax=8, BonusAttackSpeedPerCharge=say("+%", 4), DurationEmpower=4,
            attackSpeedValue=dict(TotalTime=9999),
            effectOnHandsLeft="SyllaBear.LeftClaw", effectOnHandsRight="SyllaBear.RightClaw",
            AttackChainedEffect=from_level(2,
                                           chain(per(1, 1, 3), [hurt(say("% attack", 60), vfx="LightningHit")],
                                                 wait=0.15))))
signature("SyllaBear",
          step("Gives him 10% more defence.", act(SELF, change("Defense", 10, 9999), seconds=9999)),
          step("Starts with {ManaReceiveWhenInit} fury. While he is a bear, he makes the weakest ally tougher and "
               "faster.",
               SyllabearSign10=dict(_Term=around(7, "Teamate"), ManaReceiveWhenInit=30, PercentIncreaseAttackSpeed=25,
                                    PercentDefenseIncrease=0.25, PercentMaxHPIncrease=0.1,
                                    PercentFactorHealingBasedOnMaxHp=1, _Line=effect("HolyChain", 9999))),
          step("{PercentConvertHealing:%} of his damage heals his friend.",
               SyllabearSign10=dict(PercentConvertHealing=0.25)),
          step("His friend attacks {PercentIncreaseAttackSpeed}% faster.",
               SyllabearSign10=dict(PercentIncreaseAttackSpeed=50)))
