from skills.parts import *

for name, chance in ("Ranger2", 35), ("Ranger4", 60):
    lasting_synergy(name, kin(of_class="Ranger"),
                    asset("RangerSynergy", ChanceApplyRanger=say("%", chance),
                          _PercentAttackSpeed=dict(TotalTime=3, percent=say("+%", 30)),
                          ignore="Defense", Effect=effect("EnemyRage", 3)), every=0.5)
