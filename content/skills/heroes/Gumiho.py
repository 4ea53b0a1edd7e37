from skills.parts import *

BEWITCHED = 1.5
skill("GumihoUltimate", ultimate(look=None, type="GumihoUltimate"),
      asset("GumihoUltimateAbility", MesmerizeTime=BEWITCHED, SilentTime=BEWITCHED, PercentAttackInCrease=from_level(3, 30),
            _Term=chosen("Nearest", 3), _Damaged=hurt(per(65, 85, 85), vfx="FireHit"),
            _Knot=dict(Speed=10, MaxProjectile=-1, **flying("FireProjectile"))))
skill("GumihoAbility1", passive(BEGINNING),
      act(SELF, asset("AllureAction", MagicResist=dict(TotalTime=4, percent=-15), IsDecreaseDamagedFromAnother=True,
                      PercentDecreaseDamaged=per(0.12, 0.18, 0.18), GenderAffect="Male", PercentAffected=1.2,
                      Vfx=effect("HealBurst", 4)), seconds=9999),
      act(SELF, state("CantBeChosen", per(1.2, 2, 2)), every=8, seconds=9999),
      from_level(3, act(SELF, change("Evasion", flat=10, seconds=9999))))
