from skills.parts import *

skill("SonataUltimate",
      ultimate(look=None, until_done=True, type="SonataUltimate") | dict(Triggers=[asset("SonataUltimateTrigger", ManaRequest=100)]),
      asset("SonataUltimate", _Vfx=effect("HolyHeal", 2), PercentMaxHp=say_share("≤% health", 0.35, 0.5, 0.5),
            FactorAttack=per(8, 12, 12),
            WaitToReborn=1, PercentManaRestore=from_level(3, 1)))
skill("SonataAbility1", passive(BEGINNING, once=True),
      asset("SonataAbility1", PercentDamagedTrigger=0.08, percentReduce=say_share("%", 0.35, 0.5, 0.5),
            PercentHealing=0.9,
            IndexFormation=per(2, 2, 6), _Vfx=effect("ShieldHoly", 90), _VfxBlessing=effect("HolyHeal")))
signature("Sonata",
          step("Whoever she calls back regains a lost blessing and hits {_AttackIncrease[percent]}% harder for "
               "{_AttackIncrease[TotalTime]} seconds.",
               SonataSign0=dict(_AttackIncrease=dict(TotalTime=8, percent=40))),
          step("Whoever she calls back takes {_DecreaseDamaged[flatValue]}% less damage.",
               SonataSign0=dict(_DecreaseDamaged=dict(TotalTime=8, flatValue=30))),
          step("Whoever she calls back heals {_Healing[flatValue]:%} of missing health each second.",
               SonataSign0=dict(_Healing=dict(TotalTime=8, flatValue=0.06))),
          step("Her refrain lasts {_Healing[TotalTime]} seconds for whoever she calls back.",
               SonataSign0=dict(_AttackIncrease=dict(TotalTime=20), _DecreaseDamaged=dict(TotalTime=20),
                                _Healing=dict(TotalTime=20))))
