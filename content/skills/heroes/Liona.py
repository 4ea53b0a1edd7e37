from skills.parts import *

skill("LionaUltimate", ultimate(look=None),
      told(act(around(2), hurt(per(150, 190, 190), vfx="PoisonHit"), from_level(3, state("Root", 1.5)), vfx="PoisonBurst")))
skill("LionaAbility1", passive(hp_below(60), once=True),
      act(SELF, asset("LionaPassive1", PercentDecrease=25, IsResetWhenEndSkill=True, Scale=1.3, Duration=0.5,
                      subActWhenCompleted=from_level(3, nearby(SELF, heal(percent_of_hp=10)))), seconds=per(6, 9, 9)))
signature("Liona",
          step("Whoever her skills or critical hits strike gains {PercentDecreaseManaIncrease}% less fury for "
               "{DurationAffected} seconds.",
               LionaSign0=dict(DurationAffected=4, PercentDecreaseManaIncrease=35, _VFx=effect("PoisonBurn", 4))),
          step("Whoever she strikes so gains {PercentDecreaseManaIncrease}% less fury.",
               LionaSign0=dict(PercentDecreaseManaIncrease=55)),
          step("Whoever she strikes so gains less fury for {DurationAffected} seconds.",
               LionaSign0=dict(DurationAffected=7, _VFx=effect("PoisonBurn", 7))),
          step("Whoever she strikes so also loses all shields, and whatever did it good.",
               LionaSign0=dict(IsRemovePositive=True)))
