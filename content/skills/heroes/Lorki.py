from skills.parts import *

skill("LorkiUltimate", ultimate(look="LowestHP"),
      act(SELF, state("CantBeChosen", 0.3)),
      last(SELF, leap(chosen("LowestHP"), "BeHind", 0.3, then=[
          hurt(per(80, 100, 100), "Physical", vfx="SlashHit",
               subActionWhenTargetDead=[from_level(3, state("CantBeChosen", 1.5))]) | {"$type": "CreateDamageAndSubAction"}]), after=0.2))
skill("LorkiAbility1", passive(every_hits(per(6, 5, 5))), act(TARGET, state("Silent", per(1, 1, 1.4))))
signature("Lorki",
          step("Every blow makes him {PercentStack}% stronger, {MaxStack} times. At the peak he drains life with "
               "{PercentLifeLeech}% of his damage.",
               BrawlerDomination=dict(PercentStack=4, MaxStack=10, PercentLifeLeech=10,
                                      _VFXLeft=effect("EnemyRage", 9999, RigName="LeftHand"),
                                      _VFXRight=effect("EnemyRage", 9999, RigName="RightHand"))),
          step("Every {TimeAutoIncrease} seconds of the battle are as good as a blow.",
               BrawlerDomination=dict(TimeAutoIncrease=2)),
          step("Reaches {ATR} cell further, and each blow takes {PercentDecreaseDefense}% of the victim's defence.",
               LorkiSign20=dict(ATR=1, type="NearestInAttackRange", MaxStack=5, PercentDecreaseDefense=5, Lingering=5)),
          step("Each second at the peak brings {ManaPerTick} fury and {PercentAutoIncrease}% more strength.",
               BrawlerDomination=dict(ManaPerTick=2, PercentAutoIncrease=1)))
