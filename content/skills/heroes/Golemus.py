from skills.parts import *

skill("GolemusUltimate", ultimate(look=None, until_done=True),
      asset("GolemusUltimateAbility", Find=chosen("Nearest"), SubFind=chosen("FarthestEnemies"),
            poitionToTeleport=asset("FindPositionToMove", Range=1, type="Front"), Duration=0.6, Height=4,
            _Damaged=hurt(say("% attack", 90, 260, 260), "Physical", vfx="StoneHit"), _Grounded=around(say("cells", 1, 1, 2, at=[3])),
            Stun=1.5, PercentHpAsUnit=25, ExtraPerUnit=0.2, MaxExtra=2.3, CameraShake="PowerAvg",
            EffectAtTarget=effect("StoneBurst", Scale=per([3, 1, 3], [3, 1, 3], [5, 1, 5]))))
skill("GolemusAbility1", passive(BEGINNING),
      asset("GolemusAbility1", percentDefenseBonusNoShield=15, percentDefenseBonusWithShield=30,
            createShieldConfig=asset("GolemusShieldMaxHp", PercentBasedOnMaxHP=say_share("% health", 0.1, 0.15, 0.15),
                                     TimeExsist=15,
                                     damageType="All", EffectOnTarget=effect("ShieldStone", 15)),
            isAbilityLv3=from_level(3, True), percentStunAttacker=say("%", 20, at=[3]), stunDuration=0.8))
signature("Golemus",
          step("His shields hold {percentShieldAmplify}% more, and having one heals {percentMaxHealthHeal}% of his "
               "health each second.", GolemusSign0=dict(percentShieldAmplify=25, percentMaxHealthHeal=0.5)),
          step("His shield of stone turns into up to {maxManaReceive} fury when it has stood for "
               "{shieldDurationForMana} seconds.",
               GolemusSign0=dict(shieldDurationForMana=6, manaPer1PercentShield=0.4, maxManaReceive=40)),
          step("His shield of stone turns into up to {maxManaReceive} fury.",
               GolemusSign0=dict(manaPer1PercentShield=0.7, maxManaReceive=70)),
          step("Everybody next to him begins the battle with a shield, too.",
               last(around(1, "Teamate"), shield(0.12, 15))))
