from skills.parts import *

# Each ward stands beside somebody of his side and shoots at whoever is nearest to it.
skill("JubabaUltimate", ultimate(look=None),
      last(chosen("Nearest", per(2, 2, 3), "MyForce"), asset(
          "ActionOTDoSubOT", EffectAtPosition=effect("ShadowBurst", 8),
          subActionOT=dict(FindCharacter=chosen("Nearest"), PositionCalculate="Target", ignore="Target",
                           subActionsBasedOnTargetBeaviour=[
                               shot([hurt(per(75, 100, 100), vfx="ShadowHit")], every=0.8, seconds=8)]))))
# Neither strikes nor casts: all it can do is hop.
HOPS = asset("BuffHardCC", EffectAtTarget=effect("PoisonBurst"), HardProperties=[
    dict(PropertiesName=name, valueModify=dict(TotalTime=per(1.8, 1.8, 2.6))) for name in ("Disarm", "Silent")])
skill("JubabaAbility1", passive(BEGINNING),
      act(SELF, strike_back(HOPS, chance=per(10, 16, 16)), seconds=9999))
