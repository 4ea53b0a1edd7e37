from skills.parts import *

for name, lost in ("Undead2", 7), ("Undead4", 14), ("Undead6", 22):
    synergy(name, kin(whom="Enemies"),
            asset("UndeadSynergy", PercentHPSet=say("%", lost).each(lambda lost: (100 - lost) / 100)))
