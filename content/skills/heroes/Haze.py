from skills.parts import *

skill("HazeUltimate", ultimate(),
      asset("HazeUltimateAbility", Bounce=say("×", 4, 5, 5), SpeedOrb=9, Finder=around(4),
            VFX=effect("FrostProjectile", 20),
            Damaged=hurt(say("% attack", 190), vfx="FrostHit"), Slow=dict(TotalTime=3, percent=-25),
            IsLevel3=from_level(3, True), PercentIncrease=say_share("+%", 0.15, at=[3])))
skill("HazeAbility1", passive(asset("HazeAbility1Trigger")),
      act(chosen("RandomHero", per(1, 1, 2)), hurt(say("% attack", 130, 215, 215), vfx="FrostHit"), vfx="FrostBurst"))
CURSE = 0.3, 0.5  # how much longer his own stuns last, too
signature("Haze",
          step("Stuns, silences and the like last {percentIncreaseTime:%} longer on all enemies.",
               HazeSign0=dict(percentIncreaseTime=CURSE[0], FindCharacter=around(7))),
          step(f"His critical hits stun for {0.7 * (1 + CURSE[0]):.1f} seconds.", HazeSign10=dict(TimeStun=0.7, Vfx=effect("FrostHit"))),
          step("Stuns, silences and the like last {percentIncreaseTime:%} longer on all enemies.",
               HazeSign0=dict(percentIncreaseTime=CURSE[1])),
          step(f"His critical hits stun for {1.2 * (1 + CURSE[1]):.1f} seconds.", HazeSign10=dict(TimeStun=1.2)))
