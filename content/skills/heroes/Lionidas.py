from skills.parts import *

PREY = chosen("HighestAttackDamage")

skill("LionidasUltimate", ultimate(look="HighestAttackDamage"),
      last(SELF, leap(PREY, "Front", 0.4,
                      then=[hurt(say("% attack", 205, 285, 285), "Physical", vfx="SlashHit",
                                 CameraShake="PowerFast")])),
      act(around(1), push(1), after=0.45, vfx="WindBurst"),
      from_level(3, act(SELF, change("PercentDecreaseDamge", say("%", 9), 5), after=0.45)))
skill("LionidasAbility1", passive(BEGINNING),
      asset("LionidasAbility1", percentHpTriggerLv1=say("% health", 40, 65, 65, at=[2]),
            percentAtkSpeedBonusLv1=say("+%", 25, at=[1]), percentCritBonus=12,
            percentHpTriggerLv3=from_level(3, 40), percentAtkSpeedBonusLv3=from_level(3, say("+%", 75)),
            bloodHuntVfxConfig=effect("EnemyRage", 9999)))
signature("Lionidas",
          step("Each new prey that is badly hurt makes him {percentAttackBonus}% stronger for {buffDuration} seconds.",
               LionidasSign0=dict(percentAttackBonus=20, buffDuration=5, shieldVfxSettings=effect("ShieldHoly", 5))),
          step("Each new prey also makes him take {percentReduceDamage}% less damage.",
               LionidasSign0=dict(percentReduceDamage=15)),
          step("Nothing can hold him while new prey strengthens him.", LionidasSign0=dict(isBuffImmune=True)),
          step("New prey strengthens him for {buffDuration} seconds.",
               LionidasSign0=dict(buffDuration=9, shieldVfxSettings=effect("ShieldHoly", 9))))
