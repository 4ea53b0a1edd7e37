from skills.parts import *

# The pushed can't act for a moment. Otherwise, the push would help them more than it hurts, because it takes them out
# of the reach of his allies.
skill("TidusUltimate", ultimate(),
      act(ahead(4), hurt(say("% attack", 125, 157, 157), vfx="FrostHit", CameraShake="MediumFast"),
          from_level(3, push(1)), from_level(3, stun(0.2)), vfx="FrostWave"))
skill("TidusAbility1", passive(BEGINNING),
      act(SELF, on_attacks([change("AttackSpeed", say("% a hit", -8, -14, -14), 3),
                            from_level(3, hurt(say("% attack", 40), vfx="FrostHit"))]),
          seconds=9999))
signature("Tidus",
          step("{aoePercentPerform}% of his hits splash everyone around the victim for {aoePercentAttackDamage}% of "
               "their damage.",
               TidusSign0=dict(aoePercentPerform=30, aoeRangeAroundTarget=1, aoePercentAttackDamage=60,
                               aoeHitVfxSettings=effect("WaterBurst", Scale=[3, 1, 3]),
                               aoeBasicAttackDataConfig=asset("CreateInstanceBasicAttackData", damageType="Physical"))),
          step("Splashed enemies deal {aoePercentRecduceTargetDamage}% less damage for "
               "{aoeDurationReduceAttackDamage} seconds.",
               TidusSign0=dict(aoeIsReduceTargetDamage=True, aoePercentRecduceTargetDamage=15,
                               aoeDurationReduceAttackDamage=4)),
          step("{aoePercentPerform}% of his hits splash.", TidusSign0=dict(aoePercentPerform=50)),
          step("The splash slows them as his hits do.", TidusSign0=dict(aoeIsApplyHitEffect=True)))
