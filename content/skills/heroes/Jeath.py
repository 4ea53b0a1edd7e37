from skills.parts import *

skill("JeathUltimate", ultimate(look=None),
      act(ALLIES, heal(per(90, 120, 120)), vfx="HolyHeal"), act(around(2), state("Terrify", per(1.2, 1.2, 2)), vfx="ShadowBurst"))
skill("JeathAbility1", passive(BEGINNING),
      act(SELF, on_attacks([change("PercentDamageDeal", flat=per(-6, -9, -9), seconds=per(3, 3, 5))]), seconds=9999))
signature("JeathSign0", "JeathSign0", PercentHealingBasedOnAttack=0.35, ExtraCritical=0.5)
