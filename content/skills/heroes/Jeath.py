from skills.parts import *

skill("JeathUltimate", ultimate(look=None),
      act(ALLIES, heal(per(130, 190, 190)), vfx="HolyHeal"), act(around(2), state("Terrify", per(1.4, 1.4, 2.3)), vfx="ShadowBurst"))
skill("JeathAbility1", passive(BEGINNING),
      act(SELF, on_attacks([change("PercentDamageDeal", flat=per(-9, -14, -14), seconds=per(3, 3, 5))]), seconds=9999))
signature("JeathSign0", "JeathSign0", PercentHealingBasedOnAttack=0.35, ExtraCritical=0.5)
