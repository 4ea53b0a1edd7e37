from skills.parts import *

for name, chance, healed, defense in ("Goblin2", 20, 3, 0), ("Goblin4", 35, 4, 20), ("Goblin6", 55, 5, 30):
    synergy(name, kin("Goblin"),
            asset("GoblinSynergy", percentBlockCC=say("%", chance).each(lambda chance: chance + 1),
                  percentMaxHealthHeal=say("% health", healed),
                  percentBuffDefenseOnCC=say("+% defence", defense), buffDefenseDuration=4,
                  isBuffAllTeam=name == "Goblin6",
                  _VFX=effect("GoblinAura", 9999)))
