from skills.parts import *

skill("KaiserUltimate", ultimate(look="HighestAttackDamage"),
      act(chosen("HighestAttackDamage"), state("Taunt", 4), from_level(3, steal("AttackDamage", 15, 6)),
          asset("ForceCasterAttackTarget", valueModify=dict(TotalTime=4)), seconds=4),
      act(SELF, change("PercentDecreaseDamge", per(15, 30, 30), 4)))
skill("KaiserAbility1", passive(BEGINNING), act(SELF, change("MagicResist", flat=per(15, 25, 30), seconds=9999)))
