from skills.parts import *

skill("OdinUltimate", ultimate(),
      last(around(7), asset("OdinUltimate", PercentBasedOnCasterAttribute=say("≥% attack", 100),
                            PercentDamageIncrease=0.3, MaxHit=say("", 4, 5, 6, at=[2, 3]),
                            IsMultiHit=True, Duration=3, Interval=0.25, damageType="Magical",
                            EffectAtTarget=effect("LightningHit"), CameraShake="WeakFast",
                            signatureEffectAtTarget=effect("HolyHit"))))
skill("OdinAbility1", passive(BEGINNING), act(SELF, change("CriticalRate", flat=say("+%", 11, 22, 42), seconds=9999)))
signature("Odin",
          step("Heals for {percentLifeLeech}% of all damage he deals.",
               OdinSign0=dict(percentLifeLeech=15, minPercentHpTakeExtraDame=100)),
          step("His ultimate deals {percentExtraDame}% more to enemies above {minPercentHpTakeExtraDame}% health.",
               OdinSign0=dict(minPercentHpTakeExtraDame=50, percentExtraDame=40)),
          step("Heals for {percentLifeLeech}% of all damage he deals.", OdinSign0=dict(percentLifeLeech=25)),
          step("His ultimate deals {percentExtraDame}% more to enemies above {minPercentHpTakeExtraDame}% health.",
               OdinSign0=dict(minPercentHpTakeExtraDame=30, percentExtraDame=70)))
