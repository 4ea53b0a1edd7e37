from skills.parts import *

CELLS, TIME = per(2, 3, 3), per(5, 5, 8)
WIDTH = per(5, 7, 7)
skill("RafikiUltimate", ultimate(),
      asset("RafikiUltimateAbility", Duration=TIME, Interval=0.2, PrevFindPoint=CROWD, FinderCharacter=around(CELLS),
            Damaged=hurt(420, vfx="HolyHit"), PercentReduceMana=-60, VFXConfig=effect("HolyChain", 0.4),
            Ward=effect("HolyField", TIME, Scale=[WIDTH, 1, WIDTH])))
skill("RafikiAbility1", passive(BEGINNING),
      asset("RafikiAbility1", TimeWardExists=20, IsLevel2=from_level(2, True), AmountBounce=3, RangeBounce=3,
            IsLevel3=from_level(3, True)))
signature("RafikiSign0", "RafikiSign0", _Friends=around(3, "MyForce"), Interval=1, PercentHealingBasedOnAttack=0.5,
          PercentHealingBasedOnMaxHPRafiki=0.02, _VfxHealing=effect("HolyHeal"))
