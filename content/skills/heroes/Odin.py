from skills.parts import *

skill("OdinUltimate", ultimate(),
      last(around(7), asset("OdinUltimate", PercentBasedOnCasterAttribute=85, PercentDamageIncrease=0.1, MaxHit=per(4, 5, 6),
                            IsMultiHit=True, Duration=3, Interval=0.25, damageType="Magical",
                            EffectAtTarget=effect("LightningHit"),
                            signatureEffectAtTarget=effect("HolyHit"))))
skill("OdinAbility1", passive(BEGINNING), act(SELF, change("CriticalRate", flat=per(8, 14, 20), seconds=9999)))
signature("OdinSign0", "OdinSign0", minPercentHpTakeExtraDame=50, percentExtraDame=40, percentLifeLeech=15)
