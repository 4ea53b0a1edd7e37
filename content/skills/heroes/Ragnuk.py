from skills.parts import *

skill("RagnukUltimate", ultimate(look=None),
      act(around(3), hurt(say("% attack", 130, 175, 175), vfx="HolyHit"), every=per(0, 0, 0.8), seconds=per(0, 0, 1.2),
          vfx="HolyBurst"),
      act(around(3, "MyForce"), heal(say("% attack", 70, 90, 90))))
skill("RagnukAbility1", passive(BEGINNING),
      asset("RagnukAbility1", AmountShrine=2, CooldownToRaiseShrine=6, Interval=0.2, TimeDelayToRaise=3,
            BuffHP=heal(say("% attack", 120)), Damaged=hurt(say("% attack", 110), vfx="HolyHit"),
            ShrineVFX=effect("HolyField", 9999, Scale=[1, 1, 1]),
            IsLevel2=from_level(2, True), IsLevel3=from_level(3, True), StunTime=say("s", 1, at=[3])))
signature("Ragnuk",
          step("Every {buffCooldown} seconds a random ally is blessed to deal {percentDameDealBuff}% more damage, or "
               "an enemy cursed to deal less.",
               RagnukSign0=dict(buffCooldown=6, buffDuration=6, percentDameDealBuff=12, percentDameDealDebuff=12,
                                _VFxHit=effect("HolyBurst"))),
          step("Allies who step on his shrines heal {percentMaxHealthHeal}% each second for {healDuration} seconds.",
               RagnukSign0=dict(percentMaxHealthHeal=1, healDuration=5)),
          step("The blessed deal {percentDameDealBuff}% more damage, the cursed {percentDameDealDebuff}% less.",
               RagnukSign0=dict(percentDameDealBuff=18, percentDameDealDebuff=18)),
          step("Somebody is blessed or cursed every {buffCooldown} seconds.", RagnukSign0=dict(buffCooldown=5)))
