from skills.parts import *

TIME = per(5, 5, 6)
skill("SwiftUltimate", ultimate(look=None),
      act(SELF, cleanse(), state("Immune", TIME), state("CantChangedPosition", TIME),
          asset("BuffAttackSpeed", Percent=-45, Duration=TIME), asset("DebuffDontReceiveMana"),
          asset("ModifyAttackRange", range=1, IsResetWhenCompleted=True, _Vfx=effect("HolyBurst")),
          asset("ChangeAnimatorContorller", Animator={"$ref": "Animators/Hurried"}), seconds=TIME),
      last(SELF, asset("ChangeMaterials", TimeExists=TIME,
                       materialToChange=dict(name="SecondWind", colors={"_Emission": [0.15, 0.3, 0.1, 0]}))),
      from_level(2, act(SELF, on_attacks([asset("DamageExtraBasedOnDistance", MinPercent=0.1, MaxPercent=0.3,
                                                damageType="Physical")]), seconds=TIME)),
      from_level(3, act(SELF, state("Immortal", TIME))))
skill("SwiftAbility1", passive(BEGINNING),
      act(SELF, change("Evasion", flat=per(3, 5, 5), seconds=9999),
          from_level(3, change("AttackSpeed", 3, 9999)), every=6, seconds=40))
