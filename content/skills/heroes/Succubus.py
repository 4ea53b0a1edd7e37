from skills.parts import *

skill("SuccubusUltimate", ultimate(look=None, type="SuccubusUltimate"),
      told(act(chosen("Nearest", say("", 2, 2, 3, at=[3])), state("Mesmerize", say("s", 1.5, 2, 2)),
               steal("AttackDamage", 10, 8), vfx="ShadowBurst")))
skill("SuccubusAbility1", passive(BEGINNING), act(SELF, change("LifeLeech", flat=say("%", 12, 25, 39), seconds=9999)))
signature("Succubus",
          step("When an ally is hurt, a wisp heals her for {percentHPReceive}% of the loss.",
               SuccubusSign0=dict(percentHPReceive=10, soulHealVFXSettings=effect("HolyHeal"),
                                  soulProjectileActionConfig=asset("SuccubusSoulProjectileAction",
                                                                   Ripples=dict(Speed=9, isRevert=True,
                                                                                TypesOfCollision="Owner",
                                                                                **flying("HealProjectile"))))),
          step("The wisps heal her for {percentHPReceive}% of every ally's loss.",
               SuccubusSign0=dict(percentHPReceive=15)),
          step("Charmed enemies take {percentTargetHP}% of their health as magic damage every {damageInterval} "
               "seconds.",
               SuccubusSign20=dict(percentTargetHP=3, damageInterval=0.5)),
          step("What wisps and healers bring her beyond full health becomes fury.",
               SuccubusSign0=dict(isSign30=True, manaConvertRatio=4, maxPercentHpToMana=2.5)))
