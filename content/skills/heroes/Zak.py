from skills.parts import *

skill("ZakUltimate", ultimate(perform=1, look="CenterEnemies"),
      last(SELF, leap(chosen("Nearest"), amid_enemies(), 0.5)),
      act(around(1), hurt(say("% attack", 135, 180, 180), "Physical", vfx="SlashHit", CameraShake="PowerFast"),
          stun(0.85),
          after=0.6, vfx="StoneBurst"),
      from_level(3, act(SELF, change("PercentDecreaseDamge", say("%", 20), 5), after=0.6)))
skill("ZakAbility1", passive(BEGINNING),
      last(SELF, asset("ReactiveArmor", MaxStack=per(4, 6, 6), PercentDefensePerStack=say("+% defence", 10, 12, 12),
                       PercentHpRegenPerStack=0, StackDuration=8, Duration=9999)),
      from_level(3, act(SELF, when_struck(heal(percent_of_hp=say("% health", 2)), chance=33), seconds=9999)))
signature("Zak",
          step("When he falls, {divideCount} small Zaks with {percentCopyAttribute}% of his strength fight on for "
               "{miniZakLifetime} seconds.",
               ZakSign0=dict(divideCount=2, percentCopyAttribute=25, miniZakLifetime=8, miniZakScale=0.6,
                             zacDivideVfxSettings=effect("StoneBurst"))),
          step("When he falls, {divideCount} small Zaks fight on.", ZakSign0=dict(divideCount=3)),
          step("After his ultimate he is tougher, and taunts the enemies around him for {tauntDuration} seconds.",
               ZakSign20=dict(tauntDelayDuration=1, tauntDuration=3, tauntRange=2, physicResistFlatValue=25)),
          step("Each small Zak has {percentCopyAttribute}% of his strength.", ZakSign0=dict(percentCopyAttribute=30)))
