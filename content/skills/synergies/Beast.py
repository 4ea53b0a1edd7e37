from skills.parts import *


def pack(name, **members):
    synergy(name, kin("Beast"), asset("BeastSynergy", OnNormalAttack=True, IsResetWhenEndSkill=True, **members))


pack("Beast2", Limit=5, ActionAtMaxStack=on_attacks([hurt(10, "Physical", vfx="SlashHit")]))
pack("Beast4", Limit=5, ActionAtMaxStack=on_attacks([hurt(18, "Physical", vfx="SlashHit")]))
pack("Beast6", Limit=12, BuffWhenTrigger=[change("AttackDamage", 4, seconds=9999)])
