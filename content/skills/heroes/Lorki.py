from skills.parts import *

skill("LorkiUltimate", ultimate(look="LowestHP"),
      act(SELF, state("CantBeChosen", 0.3)),
      last(SELF, leap(chosen("LowestHP"), "BeHind", 0.3, then=[
          hurt(per(110, 145, 145), "Physical", vfx="SlashHit",
               subActionWhenTargetDead=[from_level(3, state("CantBeChosen", 1.5))]) | {"$type": "CreateDamageAndSubAction"}]), after=0.2))
skill("LorkiAbility1", passive(every_hits(per(6, 4, 4))), act(TARGET, state("Silent", per(1, 1, 1.4))))
signature("BrawlerDomination", "BrawlerDomination", PercentStack=4, MaxStack=10, ManaPerTick=2, PercentLifeLeech=10, PercentAutoIncrease=1,
          _VFXLeft=effect("EnemyRage", 9999, RigName="LeftHand"), _VFXRight=effect("EnemyRage", 9999, RigName="RightHand"))
signature("LorkiSign20", "LorkiSign20", ATR=1, type="NearestInAttackRange", MaxStack=5, PercentDecreaseDefense=5, Lingering=5)
