from skills.parts import *

SPLASH = 80

skill("NeptuneUltimate", ultimate(look=None, perform=1),
      act(asset("RagnukTerm", Range=2, relationShip="Enemies"),
          hurt(say("% attack", 155), vfx="WaterHit", CameraShake="PowerAvg"),
          state("AirBone", say("s", 0.8, 1.3, 1.3)), vfx="WaterBurst"),
      from_level(3, act(asset("SideTerm", Axis="Z"), heal(percent_of_hp=say("% hero's health", 4)), after=0.3)))
skill("NeptuneAbility1", passive(every_seconds(say("every s", 4))),
      act(SELF, change("Defense", say("+% defence", 3, 7, 7), 9999)),
      from_level(3, act(chosen("AttackTargetInAttackRange"), change("Defense", say("%", -25), 4))))
signature("Neptune",
          step("While he holds the front, the back row takes {percentReduceDamage}% less damage.",
               NeptuneSign0=dict(percentReduceDamage=12)),
          step("While he holds the front, the back row takes {percentReduceDamage}% less damage.",
               NeptuneSign0=dict(percentReduceDamage=20)),
          step("Every {stackCountForAttackEffect}th hit also splashes the victim and everyone around it for "
               f"{SPLASH}% of his attack.",
               NeptuneSign20=dict(stackCountForAttackEffect=4,
                                  signatureEffectOnNormalAttackConfig=on_attacks([nearby(around(1),
                                                                                         hurt(SPLASH, vfx="WaterHit"))],
                                                                                 vfx="WaterRage"))),
          step("The back row takes another {NeptuneSign30[percentReduceDamage]}% less, for as long as anyone stands "
               "in front.", NeptuneSign30=dict(percentReduceDamage=10)))
