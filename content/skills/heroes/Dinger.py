from skills.parts import *

skill("DingerUltimate", ultimate(perform=1.2, look="RandomHero"),
      asset("DingerUltimateAbility", TargetFinder=chosen("RandomHero"), AmountRocket=say("×", 5, 7, 7), Interval=0.2,
            _ConfigRipple=dict(Height=4, **flying("RocketProjectile")),
            WhenHit=hurt(say("% attack", 72), "Physical", vfx="FireHit"),
            _GenusBonus=from_level(3, True)))
skill("DingerAbility1", passive(every_seconds(8)),
      asset("DingerAbility1", _Term=chosen("RandomHero", say("", 2, 2, 3, at=[3])), _SubTerm=around(per(0, 1, 1)),
            StunTime=say("s", 0.8),
            _Knot=dict(Height=3, **flying("GrenadeProjectile")),
            _Damaged=hurt(say("% attack", 30, 60, 60, at=[2]), "Physical", vfx="FireHit"),
            _VFxHit=effect("FireBurst")))
signature("Dinger",
          step("Every second rocket also explodes where it lands, for the same damage.",
               DingerSign0=dict(_TermExplosion=around(1), PercentNormalize=1,
                                VfxExplosion=effect("FireBurst", Scale=[3, 1, 3]))),
          step("His grenades bounce on to another enemy.",
               DingerSign10=dict(_Gernade=dict(Height=3, **flying("GrenadeProjectile")), PercentDecreaseDamaged=1,
                                 Bounce=1, Term=around(2))),
          step("His rockets explode twice as wide, and he begins each battle with 60 fury.", act(SELF, fury(60)),
               DingerSign0=dict(_TermExplosion=around(2), VfxExplosion=effect("FireBurst", Scale=[5, 1, 5]))),
          step("His grenades bounce {Bounce} times, and deal {PercentDecreaseDamaged:%} damage after each bounce.",
               DingerSign10=dict(Bounce=3, PercentDecreaseDamaged=1.5)))
