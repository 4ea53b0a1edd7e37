from skills.parts import *

for name, reflected in ("Warrior2", 0), ("Warrior4", 0.4):
    synergy(name, kin(of_class="Warrior"),
            asset("WarriorSynergy", PercentHPTrigger=25, TimeIgnoreAllDamaged=say("s", 2),
                  PercentReflectionDamaged=say_share("%", reflected),
                  VFX_Shield=effect("ShieldHoly", 2)))
