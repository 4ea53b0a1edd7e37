from skills.parts import *

# Each ward stands beside somebody of his side and shoots at whoever is nearest to it.
skill("JubabaUltimate", ultimate(look=None),
      last(chosen("Nearest", per(2, 2, 3), "MyForce"), asset(
          "ActionOTDoSubOT", EffectAtPosition=effect("ShadowBurst", 8),
          subActionOT=dict(FindCharacter=chosen("Nearest"), PositionCalculate="Target", ignore="Target",
                           subActionsBasedOnTargetBeaviour=[
                               shot([hurt(per(45, 60, 60), vfx="ShadowHit")], every=0.8, seconds=8)]))))
skill("JubabaAbility1", passive(BEGINNING),
      act(SELF, asset("TakeDameByMeleeAttack", PercentApplyAct=per(0.1, 0.16, 0.16),
                      SubAct=state("Mesmerize", per(1.2, 1.2, 2), vfx="PoisonBurst")), seconds=9999))
