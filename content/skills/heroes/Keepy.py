from skills.parts import *

skill("KeepyUltimate", ultimate(look="FarthestEnemies", until_done=True),
      asset("KeepyUltimateAbility", TargetFinder=chosen("FarthestEnemies"), Damaged=per(38, 41, 41), PercetManaDecrease=0.18,
            PercentConvert=per(0, 0.01, 0.01), StunTime=from_level(3, 0.5), Range=1, RadiusCollision=3.5,
            _VfxItSelf=effect("WindBurst"), _VfxHit=effect("SlashHit", IsDirection=True)))
skill("KeepyAbility1", passive(BEGINNING),
      asset("KeepyAbility1", PercentCached=per(0.12, 0.18, 0.18), Hex=3, IsHealWhenKill=from_level(3, True)))
signature("KeppySign0", "KeppySign0", percentVirutalHpPerConvert=10, percentAttackPerHp=4)
signature("KeppySign20", "KeppySign20", TimeMarked=5, _Vfx=effect("PoisonBurn", 5), _Target=around(7, "Teamate"))
