from skills.parts import *

skill("LionaUltimate", ultimate(look=None),
      told(act(around(2), hurt(say("% attack", 150, 205, 205), vfx="PoisonHit"), from_level(3, stun(say("s", 0.45))),
               vfx="PoisonBurst")))
skill("LionaAbility1", passive(hp_below(60), once=True),
      act(SELF, asset("LionaPassive1", PercentDecrease=say("%", 25), IsResetWhenEndSkill=True, Scale=1.3, Duration=0.5,
                      subActWhenCompleted=from_level(3, nearby(SELF, heal(percent_of_hp=say("% health", 10))))),
                      seconds=say("s", 6, 9, 9)))
# Fractions of fury don't count: an attack of these enemies gives 6 or 4 instead of 10.
signature("Liona",
          step("Enemies hit by her skills or critical hits gain 40% less fury for {DurationAffected} "
               "seconds.",
               LionaSign0=dict(DurationAffected=4, PercentDecreaseManaIncrease=35, _VFx=effect("PoisonBurn", 4))),
          step("These enemies gain 60% less fury.",
               LionaSign0=dict(PercentDecreaseManaIncrease=55)),
          step("These enemies gain less fury for {DurationAffected} seconds.",
               LionaSign0=dict(DurationAffected=7, _VFx=effect("PoisonBurn", 7))),
          step("These enemies also lose all shields and blessings.",
               LionaSign0=dict(IsRemovePositive=True)))
