from skills.parts import *

skill("AcolyteUltimate", ultimate(perform=0.7, look=None),
      act(chosen("LowestHPPercent", whom="MyForce"), heal(say("% attack", 300, 400))))
skill("AcolyteAbility1", passive(BEGINNING), act(SELF, change("PercentManaRegen", say("+%", 45), 9999)))
