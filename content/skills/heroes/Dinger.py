from skills.parts import *

ROCKET = [hurt(70, "Physical", vfx="FireHit")]
skill("DingerUltimate", ultimate(perform=1.2, look="RandomHero"),
      last(chosen("RandomHero"), lob(ROCKET, "RocketProjectile", every=0.2, seconds=per(0.5, 0.9, 0.9)), follow=True),
      from_level(3, last(asset("GenusTerm", classFilter="Mech", relationShip="All"), asset(
          "ActionOTDoSubOT", subActionOT=dict(FindCharacter=chosen("RandomHero"), PositionCalculate="Tracker", ignore="None",
                                              subActionsBasedOnTargetBeaviour=[lob(ROCKET, "RocketProjectile")])), after=1)))
skill("DingerAbility1", passive(every_seconds(8)),
      last(chosen("RandomHero", per(2, 2, 3)), lob([asset(
          "ActionSubAbility", FindCharacter=around(per(0, 1, 1)), EffectAtPosition=effect("FireBurst"),
          subActionsBasedOnTargetBeaviour=[hurt(30, "Physical", vfx="FireHit"), stun(0.8)])], "GrenadeProjectile", 3)))
