from skills.parts import *

skill("DurinUltimate", ultimate(),
      act(ahead(3), hurt(say("% attack", 140, 160, 160), "Physical", vfx="SlashHit", CameraShake="MediumFast"),
          stun(say("s", 1, 1.3, 1.3)), vfx="StoneWave"),
      from_level(3, last(chosen("Nearest", whom="Teamate"), shield(say_share("% hero's health", 0.1), 6))))
skill("DurinAbility1", passive(hp_below(50), once=True),
      act(SELF, change("PercentDecreaseDamge", say("%", 10, 18, 18), 9999)),
      from_level(3, act(SELF, when_struck(heal(percent_of_hp=say("% health", 0.9), vfx=None)), seconds=9999)))
signature("Durin",
          step("Gains {defenseStackPerBuff} defence for every {hpLostToBuffDefense} missing health.",
               DurinSign0=dict(hpLostToBuffDefense=50, defenseStackPerBuff=1)),
          step("Each time he loses {percentHpLostToBuffShield}% of his health, up to {maxShieldCast} times, every "
               "ally gets a shield of {percentAttackPerShield}% of his attack.",
               DurinSign0=dict(percentHpLostToBuffShield=30, percentAttackPerShield=120, maxShieldCast=3,
                               durinShieldConfig=healing_shield(0, 6, 0))),
          step("Allies heal for {percentHealFromDameToShield}% of what these shields block.",
               DurinSign0=dict(percentHealFromDameToShield=25)),
          step("These shields hold {percentAttackPerShield}% of his attack, and come with every "
               "{percentHpLostToBuffShield}% he loses, still up to {maxShieldCast} times.",
               DurinSign0=dict(percentAttackPerShield=160, percentHpLostToBuffShield=20)))
