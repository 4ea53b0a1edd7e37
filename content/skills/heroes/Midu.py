from skills.parts import *

skill("MiduUltimate", ultimate(look=None, until_done=True),
      asset("MiduUltimateAbility", TargetFinder=chosen("HighestAttackDamage", whom="Teamate"), Offset=[0, 5, -0.3],
            SpeedToAttach=2, TimeAttach=4, Interval=1, PercentAttackIncrease=say("+%", 60), FuryRegenPerTick=12,
            EffectFury=effect("HolyBurst"), Trail=effect("HolyBurst"), VFXAtLinker=effect("HolyHeal"),
            Shield=from_level(2, shield(say_share("% hero's health", 0.22, 0.22, 0.3), 6)), IsRemoveCC=from_level(3, True)))
skill("MiduAbility1", passive(asset("MiduAbility1Trigger", Relative="SmallerEqual", Percent=70, CoolDown=12)),
      asset("MiduAbility1", Finder=chosen("Nearest", 7, whom="Teamate", cells=3), TotalTime=8, Interval=1,
            _Buffs=[change("AttackDamage", say("+%", 25, 35, 35), 1), change("AttackSpeed", 30, 1)],
            VFXBuff=effect("HolyBurst"), IsLevel2=from_level(2, True), IsLevel3=from_level(3, True),
            PercentDefense=from_level(3, dict(TotalTime=8, percent=say("+%", 50)))))
signature("Midu",
          step("Lends the ally he rides {attackPercentTransfer}% of his attack.",
               MiduSign0=dict(attackPercentTransfer=40)),
          step("Gives the ally he rides {manaBuffAmount} fury each second.",
               MiduSign0=dict(manaBuffAmount=10, delayBetweenManaBuff=1)),
          step("Lends the ally he rides {attackPercentTransfer}% of his attack.",
               MiduSign0=dict(attackPercentTransfer=80)),
          step("Saddles up with {manaForCastingUlti} fury already, and begins each battle with 25.",
               act(SELF, fury(25)),
               MiduSign0=dict(isSign30=True, manaForCastingUlti=70, Teammate2Cell=around(2, "Teamate"))))
