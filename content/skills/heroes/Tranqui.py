from skills.parts import *

skill("TranquiUltimate", ultimate(look=None),
      act(around(2), state("Root", per(1.5, 2.2, 2.2)), from_level(3, asset("BreakShield")), vfx="LightningBurst"),
      act(around(2), hurt(370, vfx="LightningHit"), after=1.2, vfx="LightningBurst"))
skill("TranquiAbility1", passive(every_hits(per(5, 4, 4))),
      act(chosen("RandomHero", per(1, 1, 2)), hurt(90, vfx="LightningHit")))
signature("Tranqui",
          step("With every {hpPercentForKnockup}% of his health that he loses, the nearest enemy is thrown into the "
               "air for {knockUpDuration} second.",
               TranquiSign0=dict(hpPercentForKnockup=20, knockUpDuration=1,
                                 weatheredTotemVfxSettings=effect("LightningBurst"))),
          step("Somebody is thrown into the air with every {hpPercentForKnockup}% that he loses.",
               TranquiSign0=dict(hpPercentForKnockup=14)),
          step("All healing helps him {healthAmplifyFlatvalue}% more.", TranquiSign20=dict(healthAmplifyFlatvalue=25)),
          step("Once he is below {hpPercentTriggerAbility}% health, no magic can touch him for {immuneMagicDuration} "
               "seconds.", TranquiSign30=dict(hpPercentTriggerAbility=40, immuneMagicDuration=6)))
