from skills.parts import *

skill("KaiserBossUltimate", ultimate(look=None),
      asset("KaiserUltimateAbility", Duration=say("s", 6), _Term=asset("KaiserBossUltTerm"),
            _Vfx=effect("EnemyRage", 6),
            Attack=asset("ForceCasterAttackTarget", valueModify=dict(TotalTime=6)),
            DecreaseDamage=asset("DecreaseDamageExclusive", PercentDecrease=60), Steal=steal("AttackDamage", 20, 6)))
skill("KaiserBossAbility2", passive(BEGINNING), act(SELF, enrage(), seconds=9999))
