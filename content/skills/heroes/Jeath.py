from skills.parts import *

skill("JeathUltimate", ultimate(look=None),
      act(ALLIES, heal(say("% attack", 130, 190, 190))),
      act(around(2), state("Terrify", say("s", 1.4, 1.4, 2.3)), vfx="ShadowBurst"))
skill("JeathAbility1", passive(BEGINNING),
      act(SELF, on_attacks([change("PercentDamageDeal", flat=say("% a hit", -9, -14, -14),
                                   seconds=say("s", 3, 3, 5, at=[3]))]), seconds=9999))
signature("Jeath",
          step("Every hit he lands heals the weakest ally by {PercentHealingBasedOnAttack:%} of his attack.",
               JeathSign0=dict(PercentHealingBasedOnAttack=0.3)),
          step("His critical hits heal {ExtraCritical:%} more.", JeathSign0=dict(ExtraCritical=3)),
          step("Allies who begin the battle next to him receive {PercentHealingEfficient}% more healing.",
               JeathSign0=dict(PercentHealingEfficient=20, MyForce=around(1, "MyForce"))),
          step("Every hit he lands heals the weakest ally by {PercentHealingBasedOnAttack:%} of his attack.",
               JeathSign0=dict(PercentHealingBasedOnAttack=0.45)))
