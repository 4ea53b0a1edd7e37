from skills.parts import *

synergy("Mech3", kin(of_class="Mech"), change("PercentDecreaseDamge", say("%", 10), seconds=9999, vfx="ShieldAll"))
# What Mech3 gives the pieces works once they stand alone again.
named("Mech5", asset(
    "Mech5", BuffWhenDisassemble="Mech3", PercentPhysicalResist=100, PercentMagicalResist=100, PercentLifeLeech=100,
    PercentAttackSpeed=30, PercentDodge=100, PercentCriticalRate=100, TinyMechDisappear=effect("MachineProjectile", 0.75),
    MechAppear=effect("StoneBurst"), scaleMechAppear=1.6, MechDisappear=effect("FireBurst"),
    TinyMechAppear=effect("MachineProjectile", 0.75)))
