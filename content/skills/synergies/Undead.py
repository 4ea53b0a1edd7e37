from skills.parts import *

for name, kept in ("Undead2", 0.93), ("Undead4", 0.86), ("Undead6", 0.78):
    synergy(name, kin(whom="Enemies"), asset("UndeadSynergy", PercentHPSet=kept))
