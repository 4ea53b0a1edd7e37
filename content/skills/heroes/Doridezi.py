from skills.parts import *

TIME = per(4, 5, 5)
skill("DorideziUltimate", ultimate(),
      last(around(2), place(TIME, entering=[change("MovementSpeed", -40, TIME), change("AttackSpeed", -20, TIME)],
                            inside=[hurt(per(45, 60, 60), vfx="FrostHit")],
                            ending=[stun(1.5), from_level(3, change("MovementSpeed", -40, 5))], ice=True),
           point=CROWD, follow=True, vfx_there="FrostField"))
FROST = asset("FrostAction", frost=dict(Amount=per(4, 3, 3), TimeExist=6, effectInCaster=effect("FrostHit", 6)),
              subActionWhenFrostCompleted=dict(subActionsBasedOnTargetBeaviour=[
                  state("Stun", per(1.2, 1.2, 2), vfx="FrostBurst")]))
skill("DorideziAbility1", passive(BEGINNING),
      act(SELF, on_attacks([FROST]), on_skills(FROST), seconds=9999))
