from skills.parts import *

skill("KaiserUltimate", ultimate(look="HighestAttackDamage"),
      asset("KaiserUltimateAbility", Duration=5, _Term=chosen("HighestAttackDamage"), _Vfx=effect("EnemyRage", 5),
            Attack=asset("ForceCasterAttackTarget", valueModify=dict(TotalTime=5)),
            DecreaseDamage=from_level(2, asset("DecreaseDamageExclusive", PercentDecrease=50)),
            Steal=from_level(3, steal("AttackDamage", 25, 5))))
skill("KaiserAbility1", passive(BEGINNING), act(SELF, change("MagicResist", flat=per(15, 25, 30), seconds=9999)))
signature("KaiserSign0", "KaiserSign0", PercentBasedOnMaxHp=35, _VfxHeal=effect("HolyHeal"))
