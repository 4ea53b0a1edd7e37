from skills.parts import *

skill("DingerUltimate", ultimate(perform=1.2, look="RandomHero"),
      asset("DingerUltimateAbility", TargetFinder=chosen("RandomHero"), AmountRocket=per(5, 6, 6), Interval=0.2,
            _ConfigRipple=dict(Height=4, **flying("RocketProjectile")), WhenHit=hurt(70, "Physical", vfx="FireHit"),
            _GenusBonus=from_level(3, True)))
skill("DingerAbility1", passive(every_seconds(8)),
      asset("DingerAbility1", _Term=chosen("RandomHero", per(2, 2, 3)), _SubTerm=around(per(0, 1, 1)), StunTime=0.8,
            _Knot=dict(Height=3, **flying("GrenadeProjectile")), _Damaged=hurt(30, "Physical", vfx="FireHit"),
            _VFxHit=effect("FireBurst")))
signature("DingerSign0", "DingerSign0", _TermExplosion=around(1), PercentNormalize=0.5, VfxExplosion=effect("FireBurst"))
signature("DingerSign10", "DingerSign10", _Gernade=dict(Height=3, **flying("GrenadeProjectile")), PercentDecreaseDamaged=0.6,
          Bounce=1, Term=around(2))
