from skills.parts import *

synergy("Demon1", kin("Demon"), change("AttackDamage", say("+%", 12), seconds=9999, vfx="EnemyRage"))
synergy("Demon3", kin("Demon"), asset("DemonSynergy", PercentAttackDamagedIncrease=say("+%", 30)))
