from skills.parts import *

skill("MedusaBossUltimate", ultimate(look=None),
      asset("PetrifyingGazeAbility", createDamageConfig=hurt(70, vfx="MagicHit"), targetFinder=around(7),
            stoneDuration=say("s", 2),
            percentDameTakenIncrease=20, petrifyingGazeVfxSettings=effect("StoneBurst")))
skill("MedusaBossAbility1", active(every_seconds(12)),
      act(around(7), hurt(say("% attack", 80), vfx="FrostHit"), change("AttackSpeed", -20, 3), after=0.4,
          vfx="FrostBurst"))
skill("MedusaBossAbility2", passive(BEGINNING), act(SELF, enrage(), seconds=9999))
