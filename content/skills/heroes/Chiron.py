from skills.parts import *

skill("ChironUltimate", ultimate(look=None),
      act(asset("SyllabearLink", Range=7), heal(per(80, 110, 110)), vfx="HolyHeal"),
      from_level(3, act(SELF, heal(110))),
      act(asset("IgnoreTargetableTerm", Range=3, relationShip="Enemies"), state("Taunt", 3, vfx="EnemyRage")))
skill("ChironAbility1", passive(BEGINNING),
      act(SELF, when_struck(asset(
          "ShieldAndSubWhenHasExisted", PercentBasedOnMaxHP=per(0.06, 0.09, 0.09), TimeExsist=5, damageType="All",
          EffectOnTarget=effect("ShieldStone", 5),
          SubAction=strike_back(hurt(30, "Physical", vfx="SlashHit"))),
          chance=per(10, 10, 15)), seconds=9999))
