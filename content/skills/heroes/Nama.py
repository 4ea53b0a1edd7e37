from skills.parts import *


def wave(*actions, **when):
    """It rolls outwards and strikes everyone once."""
    spreading = asset("AOERangeRecale", relationShip="Enemies", Range=3, MinRange=1, TimeToReachMaxRange=0.4,
                      ExcludeCharacterFinded=True)
    return told(act(spreading, *actions, every=0.2, seconds=0.8, follow=True, **when))


CRASH = hurt(say("% attack", 165), "Physical", vfx="WaterHit", CameraShake="PowerAvg")

skill("NamaUltimate", ultimate(perform=1, look=None, type="NamaUltimate"),
      last(SELF, leap(chosen("Nearest"), amid_enemies(2))),
      wave(CRASH, after=0.4, vfx="WaterBurst"),
      act(SELF, heal(percent_of_hp=say("% health", 8, 12, 12)), after=0.4))
skill("NamaAbility1", passive(BEGINNING),
      act(SELF, on_skills(hurt(10, vfx="WaterHit")),
          on_skills(nearby(SELF, heal(percent_of_hp=say("% health", 1.5, 2.5, 2.5)))),
          from_level(3, on_skills(nearby(asset("IgnoreTargetableTerm", Range=2, relationShip="Teamate"),
                                         heal(percent_of_hp=say("% hero's health", 1))))),
          seconds=9999))
signature("Nama",
          step("Has {PercentMaxHpIncrease:%} more health.",
               NamaSign0=dict(PercentMaxHpIncrease=0.12, FactorCurrentHPScaling=1, _VFx=effect("HolyHeal"))),
          step("Has {PercentMaxHpIncrease:%} more health.", NamaSign0=dict(PercentMaxHpIncrease=0.2)),
          step("Her skills stun for 0.6 seconds.", NamaSign20=dict(Notify=on_skills(stun(0.6)))),
          step("Hits for less than {PercentDamagedTrigger:%} of her health deal {percentReduce:%} less damage.",
               NamaSign30=dict(PercentDamagedTrigger=0.05, percentReduce=0.4)))
