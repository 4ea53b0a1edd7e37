from skills.parts import *

for name, fury_each_second in ("Warlock2", 2), ("Warlock4", 4):
    lasting_synergy(name, kin(of_class="Warlock"),
                    asset("WarlockSynergy", ManaReceive=say("a second", fury_each_second)), every=1)
