from skills.parts import *

skill("LynnUltimate", ultimate(perform=0.6),
      asset("LynnUltimateAbility", TotalTime=8, Range=3, AmountBounce=per(1, 2, 2), PercentCritical=250,
            IsUseEffectOnNormalAttack=from_level(3, True)))
skill("LynnAbility1", passive(asset("LynnAbility1")),
      last(TARGET, shot([hurt(per(160, 220, 220), "Physical"),
                        from_level(3, change("MovementSpeed", -30, 3))], "ArrowProjectile")))
MOURNING = dict(levelGapForAttackBuff=20, percentAttackRatingBuff=12, _VfxOnHero=effect("HolyBurst"))
signature("LynnSign0", "LynnSign0", **MOURNING)
signature("LynnSign30", "LynnSign0", **MOURNING, isSign30=True, allyCountForLifeLeechBuff=2, lifeLeechBuffFlatValue=25,
          lifeLeechBuffDuration=10)
