from skills.parts import *

FIST = hurt(say("% attack a hit", 86, 108, 108), "Physical", vfx="SlashHit") | {"$type": "QQTroxUltimateDamaged"}
ASTRAY = dict(FIST, Amount=2, PercentAfterFirstUltiamte=0.95)

# Some of the fists go astray where several enemies stand together.
skill("QQTroxUltimate", ultimate(perform=1.6),
      act(TARGET, FIST, every=0.2, seconds=1.4),
      from_level(3, act(chosen("RandomHero", cells=1), ASTRAY, every=0.4, seconds=1.4, follow=True)))
skill("QQTroxAbility1", passive(BEGINNING),
      asset("QQTroxAbility1", stackTrigger=say("every hits", 4, 4, 3),
            characterCustomEffectSettings=tint("WoundUp", [1, 0.85, 0.5, 1]),
            increaseNormalAttackDamaged=asset("IncreaseNormalAttackDamaged", stack=1,
                                              percentBonusDamaged=say_share("% target's health", 0.045, 0.09, 0.11))))
signature("QQTrox",
          step("Each of his first {maxUsageCount} ultimates makes him {attackRatingBuffPercent}% stronger for good, "
               "and unstoppable for {immuneBuffDuration} seconds.",
               QQTroxSign0=dict(maxUsageCount=3, attackRatingBuffPercent=10, immuneBuffDuration=3,
                                changeMaterialsConfig=asset("ChangeMaterials",
                                                            materialToChange=dict(name="ShortFuse",
                                                                                  colors={"_Color": [1, 0.55, 0.45,
                                                                                                     1]})))),
          step("Each of these ultimates also adds {lifeLeechBuffFlatValue}% life leech.",
               QQTroxSign0=dict(lifeLeechBuffFlatValue=6)),
          step("Each of these ultimates makes him {attackRatingBuffPercent}% stronger.",
               QQTroxSign0=dict(attackRatingBuffPercent=18)),
          step("Each of these ultimates adds {lifeLeechBuffFlatValue}% life leech.",
               QQTroxSign0=dict(lifeLeechBuffFlatValue=14)))
