from skills.parts import *

for name, percent in ("Naga2", 25), ("Naga4", 45):
    synergy(name, kin("Naga"), asset("NagaSynergy", DebuffRegenMana=dict(TotalTime=4, percent=-say("%", percent))))
