from skills.parts import *


def pack(name, **members):
    synergy(name, kin("Beast"), asset("BeastSynergy", OnNormalAttack=True, IsResetWhenEndSkill=True,
                                    _VFX=effect("BeastAura", 9999), **members))


# Defence takes more of such a small hit than of its blow, to which they add about a tenth and a fifth.
pack("Beast2", Limit=5, ActionAtMaxStack=on_attacks([hurt(say("% attack", 22), "Physical", vfx="SlashHit")]))
pack("Beast4", Limit=5, ActionAtMaxStack=on_attacks([hurt(say("% attack", 35), "Physical", vfx="SlashHit")]))
pack("Beast6", Limit=12, BuffWhenTrigger=[change("AttackDamage", say("+%", 4), seconds=9999)])
