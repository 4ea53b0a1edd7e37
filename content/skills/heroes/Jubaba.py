from skills.parts import *

skill("JubabaUltimate", ultimate(look=None),
      asset("JubabaUltimateAbility", DeathWardPath="JubabaWard", TargetFinder=chosen("Nearest"),
            AmountWardSummon=say("×", 2, 2, 3), PercentMaxHP=per(0.3, 0.45, 0.45),
            PercentAttackDamaged=say_share("% attack", 0.6, 0.8, 0.8),
            TimeExsist=8, IsLevel3=from_level(3, True)))
# A chance of 8 means 9%: the game draws a number from 0 to 99, and the attacker hops up to 8.
skill("JubabaAbility1", passive(BEGINNING),
      asset("JubabaAbility1", PercentHex=say("%", 9, 16, 16).each(lambda chance: chance - 1),
            HexTime=say("s", 1.6, 1.6, 2.8, at=[3]), CellJump=per(2, 2, 3),
            HexModel=effect("PoisonFrog", 9), HitEffect=effect("PoisonBurst")))
signature("Jubaba",
          step("An enemy who hops loses {percentAttackTransfer}% of its attack to the strongest on Jubaba's side.",
               JubabaSign0=dict(percentAttackTransfer=20, percentAllyAttackCap=25)),
          step("23% of the hits he takes make the attacker hop, but only once each.",
               JubabaSign0=dict(percentHex=22)),
          step("While an enemy hops, it takes {percentDameTransferToHexTarget}% of Jubaba's damage for him.",
               JubabaSign0=dict(isSign20=True, percentDameTransferToHexTarget=25,
                                FX_TransferDamgaged=effect("ShadowHit"))),
          step("His wards also shoot at {totalWardExtraAttack} more enemies, for {percentDamageWardExtraAttack}% of "
               "the damage.",
               JubabaSign0=dict(isSign30=True, totalWardExtraAttack=2, percentDamageWardExtraAttack=50,
                                extraNormalAttackConfig=asset("ExtraNormalAttack", Finded=chosen("Nearest")))))
