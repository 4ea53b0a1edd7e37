from skills.parts import *

for name, percent in ("Mech3", 10), ("Mech5", 20):
    synergy(name, kin(of_class="Mech"), change("PercentDecreaseDamge", percent, seconds=9999, vfx="ShieldAll"))
