from skills.parts import *

skill("BerthaUltimate", ultimate(),
      last(around(2), place(per(4, 6, 6), every=1, inside=[hurt(per(40, 40, 45), vfx="FireHit")],
                            entering=[asset("TakeMoreDamage", Percent=per(0.15, 0.15, 0.25), dmgType="All"),
                                      change("Defense", per(-15, -15, -25), 6)]),
           point=CROWD, follow=True, vfx_there="FireField"))
ALLY = chosen("LowestHPPercent", whom="Teamate")
WARMTH = per(1, 2, 2)
skill("BerthaAbility1", passive(every_seconds(10)),
      last(ALLY, asset("ShieldWithinCooldown", TimeExsist=8, DurationOfShield=3, Cooldown=1.5, damageType="All",
                       PercentBasedOnCasterAttackDamage=0.7, EffectOnTarget=effect("ShieldFire", 3)),
           asset("ActionOTDoSubOT", EffectAtPosition=effect("FireBurst"),
                 subActionOT=dict(FindCharacter=around(WARMTH), ignore="Target",
                                  subActionsBasedOnTargetBeaviour=[keep_hurting(25, 7, vfx="FireHit")]))),
      act(ALLY, nearby(around(WARMTH), asset("DebuffHealing", percentDecreaseHealing=30)), seconds=8),
      from_level(3, act(SELF, on_attacks([stun(0.6)], every=4), seconds=8)))
