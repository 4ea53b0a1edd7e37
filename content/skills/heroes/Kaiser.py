from skills.parts import *

skill("KaiserUltimate", ultimate(look="HighestAttackDamage"),
      asset("KaiserUltimateAbility", Duration=say("s", 5), _Term=chosen("HighestAttackDamage"),
            _Vfx=effect("EnemyRage", 5),
            Attack=asset("ForceCasterAttackTarget", valueModify=dict(TotalTime=5)),
            DecreaseDamage=from_level(2, asset("DecreaseDamageExclusive", PercentDecrease=say("%", 50))),
            Steal=from_level(3, steal("AttackDamage", say("%", 25), 5))))
skill("KaiserAbility1", passive(BEGINNING), act(SELF, change("MagicResist", flat=say("%", 25, 45, 65), seconds=9999)))
SPIKES = 80
signature("Kaiser",
          step("Heals {PercentBasedOnMaxHp}% of his health if his opponent falls during the duel.",
               KaiserSign0=dict(PercentBasedOnMaxHp=35, _VfxHeal=effect("HolyHeal"))),
          step("Begins each battle with 50 fury.", act(SELF, fury(50))),
          step(f"Melee attackers run into his spikes, for {SPIKES}% of his attack.",
               act(SELF, strike_back(hurt(SPIKES, "Physical", vfx="SlashHit")), seconds=9999)),
          step("Begins each battle with full fury, and heals {PercentBasedOnMaxHp}% if his opponent falls "
               "during the duel.",
               act(SELF, fury(50)), KaiserSign0=dict(PercentBasedOnMaxHp=60)))
