from skills.parts import *

skill("SonataUltimate",
      ultimate(look=None, until_done=True, type="SonataUltimate") | dict(Triggers=[asset("SonataUltimateTrigger", ManaRequest=100)]),
      asset("SonataUltimate", _Vfx=effect("HolyHeal", 2), PercentMaxHp=per(0.35, 0.5, 0.5), FactorAttack=per(8, 12, 12),
            WaitToReborn=1, PercentManaRestore=from_level(3, 1)))
skill("SonataAbility1", passive(BEGINNING, once=True),
      asset("SonataAbility1", PercentDamagedTrigger=0.08, percentReduce=per(0.35, 0.5, 0.5), PercentHealing=0.9,
            IndexFormation=per(3, 3, 4), _Vfx=effect("ShieldHoly", 90), _VfxBlessing=effect("HolyHeal")))
REFRAIN = 8
signature("SonataSign0", "SonataSign0", _Healing=dict(TotalTime=REFRAIN, flatValue=0.04),
          _DecreaseDamaged=dict(TotalTime=REFRAIN, flatValue=25), _AttackIncrease=dict(TotalTime=REFRAIN, percent=30))
