from skills.parts import *

RAGE = 8
MAULED = asset("CreateDamageAndSubAction", PercentBasedOnCasterAttribute=25, damageType="Physical",
               EffectAtTarget=effect("SlashHit"), subActionWhenTargetDead=[change("Defense", 25, RAGE), heal(percent_of_hp=6)])

skill("SyllaBearUltimate", ultimate(look=None),
      act(SELF, change("Defense", per(25, 35, 35), RAGE), change("AttackDamage", per(15, 25, 25), RAGE),
          asset("ModifyAttackRange", range=1, IsResetWhenCompleted=True), asset("ChangeFindTargetBehaviour", type="LowestHP"),
          on_attacks([state("Root", 0.8), from_level(3, MAULED)], every=2), seconds=RAGE, vfx="EnemyRage"))
skill("SyllaBearAbility1", passive(BEGINNING),
      act(SELF, on_attacks([change("AttackSpeed", 2, 9999)], on="OnCaster"),
          from_level(2, on_attacks([hurt(50, vfx="LightningHit"), from_level(3, nearby(
              chosen("Nearby", 2, cells=2), hurt(30, vfx="LightningHit")))], every=5)), seconds=9999))
