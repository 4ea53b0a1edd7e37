from skills.parts import *

SCRATCHES = keep_hurting(80, 0.9, every=0.2, kind="Physical", vfx="SlashHit")
skill("LioniasUltimate", ultimate(perform=1.2),
      last(per(TARGET, TARGET, chosen("Nearest", 2)),
           per(SCRATCHES, *[SCRATCHES | {"$type": "LioniasUltimateLv2", "UseSetting": False}] * 2)))


def bonus(percent=0, flat=0):
    return dict(TotalTime=9999, percent=percent, flatValue=flat)


skill("LioniasAbility1", passive(BEGINNING),
      last(TARGET, per(asset("LioniasPassive1", percentAttackSpeedBonus=bonus(40)),
                       asset("LioniasPassive1Level2", percentAttackSpeedBonus=bonus(40), percentCritcalRate=bonus(flat=15)),
                       asset("LioniasPassive1Level3", percentAttackSpeedBonus=bonus(40), percentCritcalRate=bonus(flat=15),
                             BonusWhenTrigger=bonus(15))), follow=True))
