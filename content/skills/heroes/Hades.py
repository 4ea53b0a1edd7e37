from skills.parts import *

# Each of the named has a debt of its own, which falls due where it stands by then.
DUE = ability(act(around(0), asset("CreateDamageBasedOnTarget", PercentBasedOnCasterAttribute=per(180, 220, 220),
                                   damageType="Magical", EffectAtTarget=effect("ShadowHit")),
                  from_level(3, change("Defense", -25, 5)), after=1.2,
                  point=SPOT, vfx_there="ShadowBurst"))
skill("HadesUltimate", ultimate(),
      dict(act(around(2), asset("AddNewAbility", TypeAddAbility="Tracker", TypeMarker="Target",
                                AllAbilitiesWhenTrigger=[DUE]), point=CROWD, vfx_there="ShadowBurst"),
           SendTargetsToAnotherSkill=True))

FEE = fury(per(-4, -7, -7))
skill("HadesAbility1", passive(BEGINNING),
      act(SELF, on_attacks([FEE]), on_skills(FEE), seconds=9999),
      from_level(3, act(SELF, on_attacks([fury(3)], on="OnCaster"), seconds=9999)))
