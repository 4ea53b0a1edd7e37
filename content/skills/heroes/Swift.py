from skills.parts import *

skill("SwiftUltimate", ultimate(look=None, type="SwiftUltimate"),
      asset("SwiftUltimateAbility", Duration=per(5, 5, 6), PercentAttackSpeed=say("+%", 80),
            PercentAttack=from_level(2, say("+%", 20)), PercentStun=from_level(2, 8), TimeStun=0.5,
            Immortal=from_level(3, 1),
            materialToChange=dict(name="SecondWind", colors={"_Color": [0.7, 1, 0.6, 1]})))
skill("SwiftAbility1", passive(BEGINNING),
      act(SELF, change("Evasion", flat=say("+%", 3, 5, 5), seconds=9999),
          from_level(3, change("AttackSpeed", say("+%", 3), 9999)), every=say("every s", 6), seconds=40))
