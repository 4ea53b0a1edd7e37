from skills.parts import *

skill("GolemusUltimate", ultimate(look=None, until_done=True),
      asset("GolemusUltimateAbility", Find=chosen("Nearest"), SubFind=chosen("FarthestEnemies"),
            poitionToTeleport=asset("FindPositionToMove", Range=1, type="Front"), Duration=0.6, Height=4,
            _Damaged=hurt(per(130, 170, 170), "Physical", vfx="StoneHit"), _Grounded=around(per(1, 1, 2)),
            Stun=1.5, PercentHpAsUnit=25, ExtraPerUnit=0.2, MaxExtra=2.3, CameraShake="PowerAvg",
            EffectAtTarget=effect("StoneBurst", Scale=per([3, 1, 3], [3, 1, 3], [5, 1, 5]))))
skill("GolemusAbility1", passive(BEGINNING),
      asset("GolemusAbility1", percentDefenseBonusNoShield=15, percentDefenseBonusWithShield=30,
            createShieldConfig=asset("GolemusShieldMaxHp", PercentBasedOnMaxHP=per(0.1, 0.15, 0.15), TimeExsist=15,
                                     damageType="All", EffectOnTarget=effect("ShieldStone", 15)),
            isAbilityLv3=from_level(3, True), percentStunAttacker=12, stunDuration=0.7))
signature("GolemusSign0", "GolemusSign0", percentShieldAmplify=25, shieldDurationForMana=10, manaPer1PercentShield=0.6,
          maxManaReceive=60, percentMaxHealthHeal=0.5)
