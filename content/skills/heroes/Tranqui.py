from skills.parts import *

skill("TranquiUltimate", ultimate(look=None),
      act(around(2), state("Root", per(1.5, 2.2, 2.2)), from_level(3, asset("BreakShield")), vfx="LightningBurst"),
      act(around(2), hurt(370, vfx="LightningHit"), after=1.2, vfx="LightningBurst"))
skill("TranquiAbility1", passive(every_hits(per(5, 4, 4))),
      act(chosen("RandomHero", per(1, 1, 2)), hurt(90, vfx="LightningHit")))
signature("TranquiSign0", "TranquiSign0", hpPercentForKnockup=20, knockUpDuration=1, weatheredTotemVfxSettings=effect("LightningBurst"))
signature("TranquiSign20", "TranquiSign20", healthAmplifyFlatvalue=25)
signature("TranquiSign30", "TranquiSign30", hpPercentTriggerAbility=35, immuneMagicDuration=6)
