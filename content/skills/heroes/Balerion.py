from skills.parts import *

skill("BalerionUltimate", ultimate(),
      act(around(3), asset("DebuffDecreaseAttackSpeed", Percent=25, Duration=4), asset("CameraShakeAction", NameShake="PowerAvg"),
          vfx="SlashBurst"),
      last(chosen("RandomHero", per(2, 4, 4)),
           lob([hurt(110, "Physical", vfx="SlashHit"), from_level(3, stun(1))], height=7)))
HERD = around(1, "Teamate")
skill("BalerionAbility1", passive(BEGINNING),
      last(HERD, place(9999, entering=[
          asset("AbsorbDamaged", PercentDecrease=8),
          from_level(2, asset("DecreaseDamagedBasedOnAngle", Angle=180, PercentDecrease=10))]), follow=True),
      from_level(3, act(asset("GenusTerm", raceFilter="Beast"), change("AttackDamage", 12, 9999))))
signature("BalerionSign0", "BalerionSign0", percentAttackBonusFromBeastAlly=10, percentCritBonusFromBeastAlly=15,
          percentAttackBuffBeastAlly=8, percentAttackBuffNormalAlly=5)
