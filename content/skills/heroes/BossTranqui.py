from skills.parts import *

STRIKE = hurt(40, vfx="LightningHit")
skill("TranquiBossUltimate", ultimate(look=None),
      asset("TranquiBossAbility1", percentDameByMaxHp=say("% health a second", 3), damageType="Magical", duration=4,
            damageInterval=1,
            abilityVfxSettings=effect("LightningBurn", 4)))
skill("TranquiBossAbility1", active(every_seconds(16), look=None),
      asset("TranquiBossAbility2", duration=8, percentDecreaseDame=say("%", 30),
            shield=shield(0.3, 8, vfx="ShieldLightning"),
            blow=dict(percentNormalAttackDame=50, totalLightningStrikes=5, lightningStrikeDamageConfig=STRIKE),
            isLightningDuplicate=True))
skill("TranquiBossAbility2", passive(BEGINNING),
      act(SELF, asset("TranquiBossAuraAction", percentReduceDamageDeal=30),
          asset("TranquiBossNormalAttackAction", isLightningDuplicate=True, blow=dict(
              percentNormalAttackDame=70, totalLightningStrikes=2, lightningStrikeDamageConfig=STRIKE)), seconds=9999))
