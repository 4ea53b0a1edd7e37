from skills.parts import *

skill("HadesUltimate", ultimate(),
      asset("HadesUltimateAbility", ultTargetFinder=around(3), delayBeforeVfx=0.3, delayBeforeDealDame=0.9,
            ultCreateDamageConfig=hurt(say("% attack", 360, 445, 445), vfx="ShadowHit", Tag="HadesUltimate"),
            percentReduceDefense=from_level(3, say("%", 25)), reduceDefenseDuration=5,
            ultVfxSettings=effect("ShadowField", 1.2),
            CameShakeBefore="WeakFast", CameShakeAfter="PowerAvg"))

FEE = fury(say("a hit", -5, -9, -9))
skill("HadesAbility1", passive(BEGINNING),
      act(SELF, on_attacks([FEE]), on_skills(FEE), seconds=9999),
      from_level(3, act(SELF, on_attacks([fury(say("a hit", 3))], on="OnCaster"), on_skills(nearby(SELF, fury(3))),
                        seconds=9999)))
