from skills.parts import *

SCRATCHES = keep_hurting(say("% attack a hit", 92), 0.9, every=0.2, kind="Physical", vfx="SlashHit")
SHARPER = SCRATCHES | {"$type": "LioniasUltimateLv2", "UseSetting": False, "FactorDamageCritical": 3}
skill("LioniasUltimate", ultimate(perform=1.2),
      last(per(TARGET, TARGET, chosen("Nearest", 2)),
           per(SCRATCHES, SHARPER, SHARPER)))


def bonus(percent=0, flat=0):
    return dict(TotalTime=9999, percent=percent, flatValue=flat)


skill("LioniasAbility1", passive(BEGINNING),
      last(TARGET, per(asset("LioniasPassive1", percentAttackSpeedBonus=bonus(say("+%", 45))),
                       asset("LioniasPassive1Level2", percentAttackSpeedBonus=bonus(45),
                             percentCritcalRate=bonus(flat=say("+%", 15))),
                       asset("LioniasPassive1Level3", percentAttackSpeedBonus=bonus(45), percentCritcalRate=bonus(flat=15),
                             BonusWhenTrigger=bonus(say("+%", 25)))), follow=True))
