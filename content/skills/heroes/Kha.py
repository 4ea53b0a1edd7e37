from skills.parts import *

skill("KhaUltimate", ultimate(perform=0.9, look="LowestHP"),
      last(SELF, leap(chosen("LowestHP"), "Nearby", then=[hurt(60, "Physical", vfx="SlashHit")])),
      act(around(1), hurt(per(170, 210, 210), "Physical", leech=per(0, 0, 30), vfx="SlashHit"), after=0.5, vfx="SlashBurst"))
skill("KhaAbility1", passive(hp_below(12), once=True),
      act(SELF, state("Immortal", per(3, 4, 4)), vfx="EnemyRage"),
      from_level(3, act(around(2), asset("DebuffHealing", percentDecreaseHealing=50), seconds=6)))
