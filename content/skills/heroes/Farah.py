from skills.parts import *

skill("FarahUltimate", ultimate(),
      asset("FarahUltimateAbility", zoneRange=1, zoneDuration=5, percentAttackDebuff=25, stunDuration=1,
            percentAttackSpeedBuff=say("+%", 15, 40, 40, at=[2]), syncDamageType="Physical",
            percentSyncDameByAtk=say("% attack a hit", 40, 40, 55),
            syncDameVfxSettings=effect("StoneHit"), zoneVfxSettings=effect("StoneField", 5, Scale=[3, 1, 3]),
            vfxOnStart=dict(vfxChanges=[dict(vfxSettings=effect("StoneRage", 5))]),
            vfxOnDead=dict(vfxChanges=[dict(vfxSettings=effect("StoneBurst"), isUseSeperateUpdate=True)]),
            screenShakeOnLand="PowerAvg", isBlockReceiveMana=True))
skill("FarahAbility1", passive(BEGINNING),
      asset("FarahAbility1", percentAtkSpeedFirstKill=say("+%", 16, 35, 35),
            percentAtkDameSecondKill=say("+%", 10, 25, 25),
            createShieldConfig=from_level(3, shield(say_share("% health", 0.12), 6)),
            buffAtkSpeedVfxSettings=effect("WindRage", 90), buffDameVfxSettings=effect("EnemyRage", 90)))
signature("Farah",
          step("The enemy she fights hurts her {percentDecreaseDamage}% less.",
               FarahSign0=dict(percentDecreaseDamage=25, targetVfxSettings=effect("EnemyRage", 9999))),
          step("{percentDodgeNormalAttack}% of the hits from the enemy she fights miss her.",
               FarahSign0=dict(percentDodgeNormalAttack=30)),
          step("Her hits provoke their victims, which stops many an ultimate. The provoked gain "
               "{percentReduceManaRegen}% less fury.",
               FarahSign0=dict(tauntDuration=1, percentReduceManaRegen=30)),
          step("The enemy she fights hurts her {percentDecreaseDamage}% less.",
               FarahSign0=dict(percentDecreaseDamage=45)))
