from skills.parts import *

for name, percent in ("Human2", 20), ("Human4", 35), ("Human6", 50):
    synergy(name, kin("Human"), asset("HumanSynergy", PercentModifyAttackDamged=say("+%", percent)))
