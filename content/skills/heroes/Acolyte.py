from skills.parts import *

skill("AcolyteUltimate", ultimate(perform=0.7, look=None),
      act(chosen("LowestHPPercent", whom="MyForce"), heal(say("% attack", 300, 400))))
# Fractions of fury don't count: an attack gives 14 instead of 10.
skill("AcolyteAbility1", passive(BEGINNING),
      act(SELF, change("PercentManaRegen", say("+%", 40).each(lambda more: more + 5), 9999)))
