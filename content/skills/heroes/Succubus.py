from skills.parts import *

skill("SuccubusUltimate", ultimate(look=None, type="SuccubusUltimate"),
      act(chosen("Nearest", per(2, 2, 3)), state("Mesmerize", per(1.5, 2, 2)), steal("AttackDamage", 10, 8), vfx="ShadowBurst"))
skill("SuccubusAbility1", passive(BEGINNING), act(SELF, change("LifeLeech", flat=per(10, 16, 20), seconds=9999)))
