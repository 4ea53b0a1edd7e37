from skills.parts import *


def rocket(**times):
    return dict(lob([hurt(70, "Physical", vfx="FireHit")], "RocketProjectile", **times), _Tag="DingerUltimate")


skill("DingerUltimate", ultimate(perform=1.2, look="RandomHero"),
      last(chosen("RandomHero"), rocket(every=0.2, seconds=per(0.9, 1.1, 1.1)), follow=True),
      from_level(3, last(asset("GenusTerm", classFilter="Mech", relationShip="All"), asset(
          "ActionOTDoSubOT", subActionOT=dict(FindCharacter=chosen("RandomHero"), PositionCalculate="Tracker", ignore="None",
                                              subActionsBasedOnTargetBeaviour=[rocket()])), after=1)))
skill("DingerAbility1", passive(every_seconds(8)),
      last(chosen("RandomHero", per(2, 2, 3)), lob([nearby(
          around(per(0, 1, 1)), hurt(30, "Physical", vfx="FireHit"), stun(0.8), EffectAtPosition=effect("FireBurst"))],
          "GrenadeProjectile", 3)))
