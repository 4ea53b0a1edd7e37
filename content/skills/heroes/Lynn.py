from skills.parts import *

skill("LynnUltimate", ultimate(perform=0.6),
      asset("LynnUltimateAbility", TotalTime=8, Range=3, AmountBounce=per(1, 2, 2), PercentCritical=250,
            IsUseEffectOnNormalAttack=from_level(3, True), CameraShake="WeakFast"))
skill("LynnAbility1", active(asset("LynnAbility1"), perform=0.4),
      last(TARGET, shot([hurt(per(160, 220, 220), "Physical"),
                        from_level(3, change("MovementSpeed", -30, 3))], "ArrowProjectile")))
signature("Lynn",
          step("Hits {percentAttackRatingBuff}% harder for every fallen ally of about her level.",
               LynnSign0=dict(levelGapForAttackBuff=20, percentAttackRatingBuff=12, _VfxOnHero=effect("HolyBurst"))),
          step("Hits {percentAttackRatingBuff}% harder for every fallen ally of about her level.",
               LynnSign0=dict(percentAttackRatingBuff=18)),
          step("Begins each battle with 40 fury.", act(SELF, fury(40))),
          step("After losing {allyCountForLifeLeechBuff} allies, her arrows also heal her for {lifeLeechBuffDuration} "
               "seconds.",
               LynnSign0=dict(isSign30=True, allyCountForLifeLeechBuff=2, lifeLeechBuffFlatValue=25,
                              lifeLeechBuffDuration=10)))
