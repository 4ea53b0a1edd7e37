from skills.parts import *

skill("LorkiUltimate", ultimate(look="LowestHP"),
      act(SELF, state("CantBeChosen", 0.3)),
      last(SELF, leap(chosen("LowestHP"), "BeHind", 0.3, then=[
          hurt(say("% attack", 80, 155, 155), "Physical", vfx="SlashHit")]), after=0.2),
      from_level(3, act(SELF, state("CantBeChosen", say("s", 1)), after=0.6)))
skill("LorkiAbility1", passive(every_attacks(say("every hits", 6, 4, 4))),
      act(TARGET, state("Silent", say("s", 1, 1, 3, at=[3]))))
signature("Lorki",
          step("Every hit makes him {PercentStack}% stronger, up to {MaxStack} times. At the peak he heals for "
               "{PercentLifeLeech}% of his damage.",
               BrawlerDomination=dict(PercentStack=4, MaxStack=10, PercentLifeLeech=10,
                                      _VFXLeft=effect("EnemyRage", 9999, RigName="LeftHand"),
                                      _VFXRight=effect("EnemyRage", 9999, RigName="RightHand"))),
          step("Every {TimeAutoIncrease} seconds of battle also count as a hit.",
               BrawlerDomination=dict(TimeAutoIncrease=2)),
          step("Reaches {ATR} cell further, and each hit takes {PercentDecreaseDefense}% of the victim's defence, "
               "up to {MaxStack} times.",
               LorkiSign20=dict(ATR=1, type="NearestInAttackRange", MaxStack=5, PercentDecreaseDefense=5, Lingering=5)),
          step("Each second at the peak brings {ManaPerTick} fury and {PercentAutoIncrease}% more strength.",
               BrawlerDomination=dict(ManaPerTick=2, PercentAutoIncrease=1)))
