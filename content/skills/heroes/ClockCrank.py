from skills.parts import *

skill("ClockCrankUltimate", ultimate(look="FarthestEnemies", until_done=True),
      asset("ClockCrankUltimateAbility", FindTarget=chosen("FarthestEnemies"), Speed=16, Duration=0.5,
            HandFx=effect("StoneChain", 3), Around=around(2, "Teamate"), CameraShakeReached="PowerFast",
            Damaged=hurt(per(170, 200, 200), "Physical", vfx="StoneHit", Tag="ClockCrankUltimate"),
            Effect=from_level(3, on_attacks([state("AirBone", 1)], times=1))))
skill("ClockCrankAbility1", passive(every_seconds(per(11, 11, 8))),
      asset("ClockCrankAbility1",
            createShieldConfig=asset("ShieldMaxHpExtra", PercentBasedOnMaxHP=per(14, 17, 17), damageType="All",
                                     TimeExsist=6, EffectOnTarget=effect("ShieldStone", 6))))
