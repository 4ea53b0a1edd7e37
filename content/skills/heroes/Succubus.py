from skills.parts import *

skill("SuccubusUltimate", ultimate(look=None, type="SuccubusUltimate"),
      told(act(chosen("Nearest", per(2, 2, 3)), state("Mesmerize", per(1.5, 2, 2)), steal("AttackDamage", 10, 8), vfx="ShadowBurst")))
skill("SuccubusAbility1", passive(BEGINNING), act(SELF, change("LifeLeech", flat=per(10, 16, 20), seconds=9999)))
WISP = dict(percentHPReceive=12, soulHealVFXSettings=effect("HolyHeal"), soulProjectileActionConfig=asset(
    "SuccubusSoulProjectileAction", Ripples=dict(Speed=9, isRevert=True, TypesOfCollision="Owner", **flying("HealProjectile"))))
signature("SuccubusSign0", "SuccubusSign0", **WISP)
signature("SuccubusSign20", "SuccubusSign20", percentTargetHP=3, damageInterval=0.5)
signature("SuccubusSign30", "SuccubusSign0", **WISP, isSign30=True, manaConvertRatio=2, maxPercentHpToMana=5)
