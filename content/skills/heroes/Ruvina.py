from skills.parts import *

# Half as wide as the beam, which is 64% wider at level 3.
RADIUS = say("+%", 0, 0, 64, at=[3]).each(lambda wider: round(2.2 + 2.2 * wider / 100, 1))
BEAM = dict(Speed=14, isUseConstant=True, DistanceConstant=16, IsDestroyWhenHit=False, TypesOfCollision="All",
            Radius=RADIUS, **flying("HolyProjectile"))
skill("RuvinaUltimate", ultimate(perform=0.9, look="HighestDefense"),
      last(chosen("HighestDefense"),
           asset("RuvinaUltimateAbility", _Tag="RuvinaUltimate", rocket=BEAM, ShakepWave="MediumLong",
                 actionWhenHitEnemies=[hurt(say("% attack", 260, 300, 300), vfx="HolyHit")],
                 actionWhenHitTeamate=[heal(say("% attack", 110, 140, 140))]), vfx="HolyWave") |
      dict(EffectOnCaster=effect("HolyWave", Scale=[6, 1, 12])))
HURT = dict(HPpercent=per(30, 30, 40), relative="SmallerEqual")
skill("RuvinaAbility1", passive(asset("RuvinaTrigger", targetBehaviour=around(7, "Teamate"), **HURT), once=True),
      act(asset("RuvinaPassiveTerm", Range=7, relationShip="Teamate", **HURT), heal(say("% attack", 350, 500, 700)),
          after=0.1))
signature("Ruvina",
          step("Turns {percentDameConvertToAttackDamage}% of the damage she deals into attack, up to "
               "{percentAttackDamageBonusMax}% more.",
               RuvinaSign0=dict(percentDameConvertToAttackDamage=3, percentAttackDamageBonusMax=40)),
          step("Lowers all enemies' magic resistance by {percentReduceMagicResist} points.",
               RuvinaSign0=dict(percentReduceMagicResist=10)),
          step("Her attack grows by up to {percentAttackDamageBonusMax}%.",
               RuvinaSign0=dict(percentAttackDamageBonusMax=60)),
          step("Lowers all enemies' magic resistance by {percentReduceMagicResist} points.",
               RuvinaSign0=dict(percentReduceMagicResist=20)))
