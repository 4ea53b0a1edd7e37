from skills.parts import *

skill("ClockCrankUltimate", ultimate(look="FarthestEnemies", until_done=True),
      asset("ClockCrankUltimateAbility", FindTarget=chosen("FarthestEnemies"), Speed=16, Duration=0.5,
            HandFx=effect("StoneChain", 3), Around=around(2, "MyForce"), CameraShakeHandLanch="WeakFast",
            CameraShakeReached="PowerFast",
            Damaged=hurt(say("% attack", 170, 270, 270), "Physical", vfx="StoneHit", Tag="ClockCrankUltimate"),
            Effect=from_level(3, on_attacks([state("AirBone", say("s", 1))], times=1, vfx="StoneRage"))))
skill("ClockCrankAbility1", passive(every_seconds(say("every s", 11, 11, 8))),
      asset("ClockCrankAbility1",
            createShieldConfig=asset("ShieldMaxHpExtra", PercentBasedOnMaxHP=say_share("% health", 0.18, 0.24, 0.24),
                                     damageType="All",
                                     TimeExsist=6, EffectOnTarget=effect("ShieldStone", 6))))
signature("ClockCrank",
          step("The grab hurts {ultimateDamageNormalize[percentDamageBonusPerUnit]}% more for every cell it reaches, "
               "and the next hit stuns.",
               ClockCrankSign0=dict(ultimateDamageNormalize=dict(factor=2, percentDamageBonusPerUnit=12))),
          step("The stun after a grab lasts {knockUpDurationBonusPerUnit} seconds longer for every cell it reached.",
               ClockCrankSign0=dict(knockUpDurationBonusPerUnit=0.3)),
          step("While his shield holds he attacks {percentAttackSpeedBonus}% faster, and {percentDameConvertToShield}% "
               "of his damage feeds it.",
               ClockCrankSign20=dict(percentAttackSpeedBonus=30, percentDameConvertToShield=20)),
          step("Behind his shield he attacks {percentAttackSpeedBonus}% faster, and {percentDameConvertToShield}% of "
               "his damage feeds it.", ClockCrankSign20=dict(percentAttackSpeedBonus=50, percentDameConvertToShield=40)))
