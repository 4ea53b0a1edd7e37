from skills.parts import *

skill("GolemusUltimate", ultimate(perform=1),
      last(chosen("Nearest"), asset(
          "ThrowAction", targetMoveTo=chosen("FarthestEnemies"), Duration=0.6, Height=4,
          poitionToTeleport=asset("FindPositionToMove", Range=1, type="Front"),
          SubAction=dict(FindCharacter=around(per(1, 1, 2)), EffectAtPosition=effect("StoneBurst"), subActionsBasedOnTargetBeaviour=[
              hurt(per(130, 170, 170), "Physical", vfx="StoneHit"), stun(1.5)]))))
STONE = shield(per(0.1, 0.15, 0.15), 15, vfx="ShieldStone")
skill("GolemusAbility1", passive(BEGINNING),
      last(SELF, STONE),
      last(around(9), when_dead(ability(last(SELF, STONE)))),
      act(SELF, change("Defense", 20, 9999)),
      from_level(3, act(SELF, strike_back(stun(0.7), chance=12), seconds=9999)))
