from skills.parts import *

skill("TranquiUltimate", ultimate(look=None),
      act(around(2), state("Root", say("s", 1.5, 2.2, 2.2)), from_level(3, asset("BreakShield")), vfx="LightningBurst"),
      act(around(2), hurt(say("% attack", 310, 400, 460), vfx="LightningHit"), after=1.2, vfx="LightningBurst"))
skill("TranquiAbility1", passive(every_attacks(say("every hits", 5, 3, 3))),
      act(chosen("RandomHero", per(1, 1, 2)), hurt(say("% attack", 130), vfx="LightningHit")))
signature("Tranqui",
          step("For every {hpPercentForKnockup}% of health he loses, the nearest enemy is thrown into the air for "
               "{knockUpDuration} second.",
               TranquiSign0=dict(hpPercentForKnockup=20, knockUpDuration=1,
                                 weatheredTotemVfxSettings=effect("StoneTotem"))),
          step("An enemy is thrown into the air for every {hpPercentForKnockup}% he loses.",
               TranquiSign0=dict(hpPercentForKnockup=14)),
          step("Heals {healthAmplifyFlatvalue}% more from everything.", TranquiSign20=dict(healthAmplifyFlatvalue=25)),
          step("Once he is below {hpPercentTriggerAbility}% health, no magic can hurt him for {immuneMagicDuration} "
               "seconds.", TranquiSign30=dict(hpPercentTriggerAbility=40, immuneMagicDuration=6)))
