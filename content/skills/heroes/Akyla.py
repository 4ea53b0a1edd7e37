from skills.parts import *

STAR = "SlashProjectile"
FLIP_AWAY = asset("FlyAction", targetMoveTo=SELF, Duration=0.3,
                  poitionToTeleport=asset("FindPositionToMove", Range=2, type="BeHind"))

skill("AkylaUltimate", ultimate(perform=1.1),
      last(TARGET, shot([hurt(per(75, 95, 95), "Physical", vfx="SlashHit")], STAR, 18)),
      last(SELF, FLIP_AWAY, after=0.15),
      last(SELF, leap(TARGET, "Front", 0.25, then=[hurt(per(110, 130, 130), "Physical", vfx="StoneHit")]), after=0.7),
      from_level(3, last(chosen("FarthestEnemies"), shot([nearby(
          around(1), hurt(70, vfx="FireHit"), EffectAtPosition=effect("FireBurst"))], STAR, 18), after=0.2)))
skill("AkylaAbility1", passive(BEGINNING),
      act(SELF, asset("DodgeNormalAttack", stack=5), from_level(2, asset("ModifyNormalAttack", stack=5)), seconds=9999),
      from_level(3, last(SELF, asset("DoSubWhenNormalAttack", SubActionOT=dict(
          FindCharacter=around(2), PositionCalculate="Tracker", ignore="Target",
          subActionsBasedOnTargetBeaviour=[shot([hurt(12, "Physical", vfx="SlashHit")], STAR, 18)])))))
