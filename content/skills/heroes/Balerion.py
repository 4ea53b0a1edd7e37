from skills.parts import *

skill("BalerionUltimate", ultimate(),
      act(around(3), asset("DebuffDecreaseAttackSpeed", Percent=25, Duration=4), asset("CameraShakeAction", NameShake="PowerAvg"),
          vfx="SlashBurst"),
      last(chosen("RandomHero", say("×", 2, 3, 3)),
           lob([hurt(say("% attack", 95, 130, 130), "Physical", vfx="SlashHit"), from_level(3, stun(say("s", 1)))],
               height=7)))
HERD = around(1, "Teamate")
skill("BalerionAbility1", passive(BEGINNING),
      last(HERD, place(9999, entering=[
          asset("AbsorbDamaged", PercentDecrease=say("%", 8)),
          from_level(2, asset("DecreaseDamagedBasedOnAngle", Angle=180, PercentDecrease=say("+%", 10),
                              ShieldInConfig=effect("ShieldStone")))]), follow=True),
      from_level(3, act(asset("GenusTerm", raceFilter="Beast"), change("AttackDamage", say("+%", 12), 9999))))
signature("Balerion",
          step("Lends every ally {percentAttackBuffNormalAlly}% of his attack, and every beast "
               "{percentAttackBuffBeastAlly}%.",
               BalerionSign0=dict(percentAttackBuffBeastAlly=8, percentAttackBuffNormalAlly=4)),
          step("Each beast on his side lends him {percentAttackBonusFromBeastAlly}% of its attack.",
               BalerionSign0=dict(percentAttackBonusFromBeastAlly=10, percentCritBonusFromBeastAlly=15)),
          step("Allies who aren't beasts get {percentAttackBuffNormalAlly}% of his attack.",
               BalerionSign0=dict(percentAttackBuffNormalAlly=7)),
          step("Every beast gets {percentAttackBuffBeastAlly}% of his attack, and lends him "
               "{percentAttackBonusFromBeastAlly}% of its own.",
               BalerionSign0=dict(percentAttackBuffBeastAlly=12, percentAttackBonusFromBeastAlly=15)))
