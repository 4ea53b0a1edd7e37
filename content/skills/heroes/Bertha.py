from skills.parts import *

skill("BerthaUltimate", ultimate(),
      asset("BerthaUltimateAbility", _FindPoint=asset("TheMostEnemies", Range=7, RangeAffect=2, IsEmpty=True),
            _Zone=around(2), Duration=say("s", 4, 6, 6), Interval=1, _Damaged=hurt(per(55, 55, 62), vfx="FireHit"),
            percentPerStack=say_share("% a second", 0.05, 0.05, 0.08), MaxDefenseStolen=per(0.3, 0.3, 0.5), Range=2.5,
            _VfxOnTarget=effect("FireHit"), _VfxExplosion=effect("FireBurst", Scale=[5, 1, 5]),
            _VfxZone=effect("FireField", per(4, 6, 6), Scale=[5, 1, 5])))
skill("BerthaAbility1", passive(BEGINNING),
      asset("BerthaAbility1", _Term=chosen("HighestDefense", whom="Teamate"), _AOETerm=around(say("cells", 1, 2, 2, at=[2])), Interval=1,
            _Damaged=hurt(18, vfx="FireHit"),
            _Burned=dict(Duration=1.5, Interval=1, PercentDecreaseHealing=0.7, EffectOnVictim=effect("FireBurn", 1.5)),
            PercentIncreaseDefense=say("+% defence", 20), ReMarked=True, _VfxInTeammate=effect("FireBurn", 9999),
            TimeStun=from_level(3, say("s", 0.4)), CooldownTime=6))
signature("Bertha",
          step("Her skills mark enemies. A mark bursts after {Duration} seconds for "
               "{_Damged[PercentBasedOnCasterAttribute]}% of her attack.",
               BerthaSign0=dict(Duration=3, RemainTime=3.5, _Damged=hurt(50, vfx="FireHit"))),
          step("Her marks burst for {_Damged[PercentBasedOnCasterAttribute]}% of her attack.",
               BerthaSign0=dict(_Damged=hurt(65, vfx="FireHit"))),
          step("Her marks burst after {Duration} seconds.", BerthaSign0=dict(Duration=2)),
          step("Fallen enemies also burst for {_ExplosionDamged[PercentBasedOnCasterAttribute]}% of her attack, and "
               "those nearby heal less.",
               BerthaSign0=dict(IsExplosionWhenEnemieDied=True, _AOE=around(1),
                                _ExplosionDamged=hurt(80, vfx="FireHit"),
                                _DebufHealing=dict(Duration=3, Interval=1, PercentDecreaseHealing=0.7,
                                                   EffectOnVictim=effect("FireBurn", 3)))))
