from skills.parts import *

skill("HazeUltimate", ultimate(),
      asset("HazeUltimateAbility", Bounce=per(4, 5, 5), SpeedOrb=9, Finder=around(4), VFX=effect("FrostProjectile", 20),
            Damaged=hurt(190, vfx="FrostHit"), Slow=dict(TotalTime=3, percent=-25), IsLevel3=from_level(3, True), PercentIncrease=0.15))
skill("HazeAbility1", passive(asset("HazeAbility1Trigger")),
      act(chosen("RandomHero", per(1, 1, 2)), hurt(per(130, 175, 175), vfx="FrostHit"), vfx="FrostBurst"))
signature("HazeSign0", "HazeSign0", percentIncreaseTime=0.3, FindCharacter=around(7))
signature("HazeSign10", "HazeSign10", TimeStun=0.8, Vfx=effect("FrostHit"))
