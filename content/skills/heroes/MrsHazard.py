from skills.parts import *


def poison(percent, seconds):
    return {**burn(percent, seconds, vfx="PoisonBurn"), "$type": "PoisonBurn"}


# The second cup comes when the first has worn off: a weaker poison does nothing to the poisoned.
skill("MrsHazardUltimate", ultimate(look=None),
      act(around(2), poison(say("% attack a second", 80, 115, 115), 6), point=CROWD, vfx_there="PoisonBurst"),
      from_level(3, act(around(3), poison(say("% attack a second", 36), 4), point=CROWD, after=6.5,
                        vfx_there="PoisonBurst")))
skill("MrsHazardAbility1", passive(every_seconds(7)),
      asset("MrsHazardAbility1", Bounce=say("×", 2, 3, 3), SpeedOrb=9, Finder=around(4), AngleBounce=120,
            VFX=effect("PoisonProjectile", 20), Damaged=hurt(say("% attack", 88), vfx="PoisonHit"),
            IsLevel3=from_level(3, True),
            PercentCrit=say("%", 35, at=[3]), CriticalFactor=2))
signature("MrsHazard",
          step("Marks the weakest enemy. Allies who strike it attack {PercentAttackSpeed}% faster for "
               "{TimeIncreaseAttackSpeed} seconds.",
               HazardSign0=dict(DelayTime=1, IsReMarked=True, VFxMarked=effect("PoisonWeakness", 9999),
                                PercentAttackSpeed=20, TimeIncreaseAttackSpeed=4)),
          step("Allies who hit the marked enemy also gain {PercentCritical}% critical rate.",
               HazardSign0=dict(PercentCritical=12, TimeIncreaseCritical=4)),
          step("The marked enemy takes {PercentIncreaseDamaged:%} more damage.",
               HazardSign0=dict(PercentIncreaseDamaged=0.12)),
          step("Allies who hit the marked enemy attack {PercentAttackSpeed}% faster.",
               HazardSign0=dict(PercentAttackSpeed=35)))
