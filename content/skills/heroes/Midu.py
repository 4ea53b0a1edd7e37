from skills.parts import *

FRIEND = chosen("HighestAttackDamage", whom="Teamate")
skill("MiduUltimate", ultimate(look=None),
      last(SELF, leap(FRIEND, "BeHind", 0.5, then=[
          change("AttackDamage", 40, 6, vfx="HolyBurst"),
          fury(30)])),
      act(SELF, state("CantBeChosen", 3)),
      from_level(2, last(FRIEND, asset("ShieldAndSubWhenHasExisted", PercentBasedOnMaxHP=0.15, TimeExsist=6,
                                       damageType="All", EffectOnTarget=effect("ShieldHoly", 6),
                                       SubAction=change("AttackSpeed", 10, 6)))),
      from_level(3, act(FRIEND, cleanse())))
COMPANY = around(2, "Teamate")
skill("MiduAbility1", passive(hp_below(70)),
      act(per(COMPANY, ALLIES, ALLIES),
          asset("SpellPower", IsRemoveWhenEndSkill=True,
                upgradePowerSpell=dict(modifierDamaged=dict(factor=1.15), modifierCCTimer=dict(factor=1.2),
                                       canCritical=dict(factor=1.5))),
          from_level(3, change("Defense", 15, 8)), seconds=8, vfx="HolyBurst"))
