from skills.parts import *


def poison(percent, seconds):
    return {**burn(percent, seconds, vfx="PoisonBurn"), "$type": "PoisonBurn"}


# The second cup comes when the first has worn off: a weaker poison does nothing to the poisoned.
skill("MrsHazardUltimate", ultimate(look=None),
      act(around(2), poison(per(80, 115, 115), 6), point=CROWD, vfx_there="PoisonBurst"),
      from_level(3, act(around(3), poison(36, 4), point=CROWD, after=6.5, vfx_there="PoisonBurst")))
skill("MrsHazardAbility1", passive(every_seconds(7)),
      asset("MrsHazardAbility1", Bounce=per(2, 3, 3), SpeedOrb=9, Finder=around(4), AngleBounce=120,
            VFX=effect("PoisonProjectile", 20), Damaged=hurt(88, vfx="PoisonHit"), IsLevel3=from_level(3, True),
            PercentCrit=35, CriticalFactor=2))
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
