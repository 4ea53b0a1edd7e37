from skills.parts import *

skill("ClockCrankUltimate", ultimate(look="FarthestEnemies", perform=1),
      last(chosen("FarthestEnemies"), asset(
          "ThrowAction", targetMoveTo=SELF, Duration=0.5, Height=1.5,
          poitionToTeleport=asset("FindPositionToMove", Range=1, type="Front"),
          SubAction=dict(FindCharacter=around(0), EffectAtPosition=effect("StoneBurst"), subActionsBasedOnTargetBeaviour=[
              hurt(per(190, 250, 250), "Physical", vfx="StoneHit"), stun(0.6)]))),
      from_level(3, act(SELF, on_attacks([state("AirBone", 1)], times=1), after=0.5, seconds=8)))
skill("ClockCrankAbility1", passive(BEGINNING),
      last(SELF, asset("ShieldWithinCooldown", PercentBasedOnCasterAttackDamage=per(1.5, 2, 2), damageType="All", TimeExsist=9999,
                       DurationOfShield=5, Cooldown=per(8, 8, 4), EffectOnTarget=effect("ShieldStone", 5))),
      from_level(2, act(SELF, asset("TrackingTakeSkillDame", _Vfx=effect("FireBurst"),
                                    effect=on_attacks([hurt(60, "Physical", vfx="StoneHit")], times=1)), seconds=9999)))
