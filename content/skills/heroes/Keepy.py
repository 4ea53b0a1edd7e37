from skills.parts import *

skill("KeepyUltimate", ultimate(look="FarthestEnemies", until_done=True),
      asset("KeepyUltimateAbility", TargetFinder=chosen("FarthestEnemies"),
            Damaged=say("% attack", 29, 32, 32), PercetManaDecrease=0.18,
            PercentConvert=say_share("+%", 0, 0.12, 0.12), StunTime=from_level(3, say("s", 0.5)), Range=1,
            RadiusCollision=3.5,
            _VfxItSelf=effect("WindBurst"), _VfxTrail=effect("WindSparks", 1), _VfxHit=effect("SlashHit", IsDirection=True)))
skill("KeepyAbility1", passive(BEGINNING),
      asset("KeepyAbility1", PercentCached=say_share("%", 0.12, 0.2, 0.28), Hex=3, IsHealWhenKill=from_level(3, True)))
signature("Keepy",
          step("With every {percentVirutalHpPerConvert}% of his health that Lost and Found gives back he hits "
               "{percentAttackPerHp}% harder.", KeppySign0=dict(percentVirutalHpPerConvert=5, percentAttackPerHp=4)),
          step("With every {percentVirutalHpPerConvert}% of his health that Lost and Found gives back he hits "
               "{percentAttackPerHp}% harder.", KeppySign0=dict(percentAttackPerHp=7)),
          step("For {TimeMarked} seconds those he hits with skills can neither dodge nor shrug off his team's hits.",
               KeppySign20=dict(TimeMarked=4, _Vfx=effect("PoisonBurn", 4), _Target=around(7, "Teamate"))),
          step("Those he hits with skills can't avoid hits for {TimeMarked} seconds.",
               KeppySign20=dict(TimeMarked=8, _Vfx=effect("PoisonBurn", 8))))
