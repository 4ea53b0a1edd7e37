from skills.parts import *

for name, percent in ("Assassin2", 25), ("Assassin4", 45):
    synergy(name, kin(of_class="Assassin"),
            asset("AssasinSynergy", PercentAttackDamaged=dict(TotalTime=6, percent=say("+%", percent)),
                  EffectInRefresh=effect("EnemyRage")))
