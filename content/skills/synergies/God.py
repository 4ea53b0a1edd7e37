from skills.parts import *

for name, resisted in ("God1", 12), ("God2", 25):
    synergy(name, kin("God"), change("MagicResist", flat=say("%", resisted), seconds=9999, vfx="ShieldHoly"))
