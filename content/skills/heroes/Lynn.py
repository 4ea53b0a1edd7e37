from skills.parts import *

skill("LynnUltimate", ultimate(perform=0.6),
      asset("LynnUltimateAbility", TotalTime=say("s", 8, 8, 10), Range=3, AmountBounce=say("", 1, 2, 2, at=[2]),
            PercentCritical=180,
            CameraShake="WeakFast"))
skill("LynnAbility1", active(asset("LynnAbility1"), perform=0.1),
      last(TARGET, shot([hurt(say("% attack", 280, 420, 420), "Physical"),
                        from_level(3, change("AttackSpeed", say("%", -40), 5))], "ArrowProjectile")))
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
