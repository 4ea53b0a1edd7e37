from skills.parts import *

skill("TidusUltimate", ultimate(),
      act(ahead(4), hurt(per(160, 200, 200), vfx="FrostHit"), from_level(3, push(1)), vfx="FrostWave"))
skill("TidusAbility1", passive(BEGINNING),
      act(SELF, on_attacks([change("AttackSpeed", per(-8, -12, -12), 3), from_level(3, hurt(10, vfx="FrostHit"))]), seconds=9999))
signature("TidusSign0", "TidusSign0", aoePercentPerform=30, aoeRangeAroundTarget=1, aoePercentAttackDamage=60, aoeIsReduceTargetDamage=True,
          aoePercentRecduceTargetDamage=15, aoeDurationReduceAttackDamage=4, aoeHitVfxSettings=effect("WaterBurst"),
          aoeBasicAttackDataConfig=asset("CreateInstanceBasicAttackData", damageType="Physical"))
