from skills.parts import *


def move_on(whom, after):
    """He is there at once."""
    return asset("TeleportAction", targetMoveTo=whom, DelayToMove=after, Duration=0,
                 poitionToTeleport=asset("FindPositionToMove", Range=1, type="Nearby"),
                 EffectAtPositionAppear=effect("WindBurst"))


WHIRL = hurt(per(60, 60, 75), "Physical", vfx="StoneHit")
WHIRLS = per(1, 1.5, 1.5)
skill("WukongUltimate", ultimate(look=None, perform=1.2),
      act(around(1), WHIRL, state("AirBone", 0.5), every=0.5, seconds=WHIRLS, vfx="WindField", follow=True),
      last(SELF, move_on(chosen("FarthestEnemies"), per(1.1, 1.6, 1.6))),
      act(around(1), WHIRL, state("AirBone", 0.8), after=per(1.3, 1.8, 1.8), vfx="WindBurst"))
# The old one goes on striking where he has stood.
skill("WukongAbility1", passive(hp_below(50), once=True),
      act(around(1), hurt(per(40, 55, 55), "Physical", vfx="StoneHit"), every=1, seconds=per(6, 6, 9), vfx_there="WindField",
          point=SPOT, follow=True),
      last(SELF, move_on(chosen("FarthestEnemies"), 0.1)))
