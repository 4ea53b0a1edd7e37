from skills.parts import *

for name, chance, healed in ("Goblin2", 20, 3), ("Goblin4", 35, 4), ("Goblin6", 55, 5):
    synergy(name, kin("Goblin"),
            asset("GoblinSynergy", percentBlockCC=chance + 1, percentMaxHealthHeal=healed))
