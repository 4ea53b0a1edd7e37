from skills.parts import *

skill("VyUltimate", ultimate(look="FarthestEnemies"),
      last(SELF, leap(TARGET, "Front", 0.35, then=[hurt(per(170, 200, 200), "Physical", vfx="SlashHit"),
                                                   state("AirBone", per(0.9, 1.3, 1.3))])),
      act(around(1), push(1), after=0.45, vfx="WindBurst"),
      act(TARGET, asset("DecreaseDamageExclusive", PercentDecrease=20), seconds=4),
      from_level(3, last(SELF, asset("ShieldMaxHpExtra", PercentBasedOnMaxHP=0.08, ExtraPerUnit=0.03, Range=2,
                                     relationShip="Enemies", TimeExsist=5, damageType="All",
                                     EffectOnTarget=effect("ShieldHoly", 5)), after=0.5)))
skill("VyAbility1", passive(BEGINNING),
      act(SELF, asset("IncreaseMaxHP", PercentMaxHP=0.03), every=5, seconds=45),
      from_level(2, act(SELF, change("Recovery", flat=12, seconds=9999))),
      from_level(3, act(SELF, state("Immune", 9999, vfx="HolyBurst"), after=40)))
