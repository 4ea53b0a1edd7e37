from skills.parts import *

# Fractions of fury don't count: an attack gives 7 or 5 instead of 10.
for name, lost in ("Naga2", 30), ("Naga4", 50):
    synergy(name, kin("Naga"), asset("NagaSynergy", DebuffRegenMana=dict(
        TotalTime=4, percent=say("%", lost).each(lambda lost: 5 - lost))))
