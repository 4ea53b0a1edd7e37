from skills.parts import *

CELLS, TIME = say("cells", 2, 3, 3, at=[2]), say("s", 5, 5, 8, at=[3])
WIDTH = per(5, 7, 7)
skill("RafikiUltimate", ultimate(),
      asset("RafikiUltimateAbility", Duration=TIME, Interval=0.2, PrevFindPoint=CROWD, FinderCharacter=around(CELLS),
            Damaged=hurt(420, vfx="HolyHit"), PercentReduceMana=say("%", -60), VFXConfig=effect("HolyChain", 0.4),
            Ward=effect("HolyField", TIME, Scale=[WIDTH, 1, WIDTH])))
skill("RafikiAbility1", passive(BEGINNING),
      asset("RafikiAbility1", DeathWardPath="RafikiWard", TimeWardExists=say("s", 20),
            IsLevel2=from_level(2, True), AmountBounce=say("", 0, 2, 6), RangeBounce=3,
            IsLevel3=from_level(3, True)))
signature("Rafiki",
          step("His circle heals the allies in it by {PercentHealingBasedOnMaxHPRafiki:%} of his health each second.",
               RafikiSign0=dict(_Friends=around(3, "Teamate"), Interval=1, PercentHealingBasedOnMaxHPRafiki=0.02,
                                _VFxRange=effect("HealField", Scale=[7, 1, 7]), _VfxHealing=effect("HolyHeal"))),
          step("His circle instantly heals allies in it by {PercentHealingBasedOnAttack:%} of their attack.",
               RafikiSign0=dict(PercentHealingBasedOnAttack=0.8)),
          step("A ward rises from each enemy he kills.", RafikiSign0=dict(AnotherDeath=True)),
          step("One circle is there from the start, in the middle of the board.",
               RafikiSign0=dict(GridToPutNetherWard=[3, 3])))
