from skills.parts import *

BEWITCHED = per(2, 2, 2.2)
skill("GumihoUltimate", ultimate(look=None),
      last(chosen("Nearest", 3), shot([state("Mesmerize", BEWITCHED, vfx="FireBurst"), burn(per(15, 25, 25), 4),
                                       from_level(3, change("AttackDamage", 30, BEWITCHED))], "FireProjectile", 10)),
      act(SELF, asset("ConvertNormalAttackDamageToMagical", dmgTypeConvertTo="Magical",
                      percentIncreaseDamaged=per(0.1, 0.2, 0.2)), seconds=6))
skill("GumihoAbility1", passive(BEGINNING),
      act(SELF, asset("AllureAction", MagicResist=dict(TotalTime=4, percent=-15), IsDecreaseDamagedFromAnother=True,
                      PercentDecreaseDamaged=per(0.12, 0.18, 0.18), GenderAffect="Male", PercentAffected=1.2,
                      Vfx=effect("HealBurst", 4)), seconds=9999),
      act(SELF, state("CantBeChosen", per(1.2, 2, 2)), every=8, seconds=9999),
      from_level(3, act(SELF, change("Evasion", flat=10, seconds=9999))))
