from ..parts import *

# What each artifact does with stars 0 and 1, from 2 on, and with 5. The texts of their effects say the same.


def artifact(name, kind, **members):
    artifacts[name] = members
    for place, star in enumerate((0, 2, 5), 1):
        named(f"Artifact{name}_Lv{star}", at_level(asset("Artifact" + kind, **members), place))


artifact("Aegis", "Aegis", _Shield=shield(say_share("% health", 0.1, 0.16, 0.2), 6), ImmuneTime=say("s", 0, 0, 3))
artifact("Gauntlet", "Gauntlet", PercentAttackSpeed=say("+%", 15, 25, 30), DurationAffected=4,
         PercentExtraCriticalDamaged=say("+%", 0, 0, 25))
artifact("Talaria", "Talaria", ManaPerTick=say("", 3, 5, 6), Tick=say("every s", 2),
         IsManaBeSharedWhenDead=per(False, False, True))
artifact("Drape", "Drape", PercentHealingAmplified=per(10, 15, 15), PercentHpAbove=per(80, 80, 95), PercentHpUnder=20,
         HPPerUnit=10, PercentPerUnit=per(3, 5, 8), MaxPercentHealing=say("≤+%", 28, 45, 60))
artifact("Master_Bolt", "MasterBolt", PercentAttackDamaged=per(3, 5, 8), Max=say("+%", 2, 3, 4),
         Tick=say("every s", 10, 8, 8))
artifact("Crown", "Crown", PercentMaxHP=say_share("% health a second", 0.01, 0.015, 0.015),
         Duration=say("s", 10, 10, 16))
artifact("Chalice", "Chalice", PercentAttack=say("+%", 12, 20, 24), _Term=around(1), IntervalPerCheck=0.5,
         TimeShockwave=say("every s", 8, at=[3]),
         _KnockBack=per(NOTHING, NOTHING, push(2)), VfxShockWave=per(NOTHING, NOTHING, effect("HolyBurst", Scale=[3, 1, 3])))
