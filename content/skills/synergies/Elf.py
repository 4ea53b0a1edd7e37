from skills.parts import *

for name, percent in ("Elf2", 20), ("Elf4", 35), ("Elf6", 50):
    synergy(name, kin("Elf"), asset("ElfSynergy", PercentAttackSpeed=dict(TotalTime=4, percent=say("+%", percent))))
