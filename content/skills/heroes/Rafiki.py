from skills.parts import *

SIZE, TIME = per(2, 3, 3), per(5, 5, 8)
skill("RafikiUltimate", ultimate(),
      last(around(SIZE), place(TIME, entering=[
          change("PercentManaRegen", -60, TIME),
          asset("TrackingCharacter", OnUseSkill=True, Limit=-1, BuffWhenTrigger=[hurt(180, vfx="HolyHit")])]),
           point=CROWD, follow=True, vfx_there="HolyField"))
HIT = [hurt(per(75, 75, 95), vfx="ShadowHit")]
WARD = ability(last(chosen("Nearest"), dict(shot(HIT, every=1, seconds=10),
                                            ActionOvertimeWhenHitEnemies=[from_level(2, chain(2, HIT))]), follow=True))
skill("RafikiAbility1", passive(DYING, once=True),
      last(SELF, asset("MarkedCharacter", TypeAddAbility="Tracker", TypeMarker="Tracker",
                       EffectOnMarker=effect("ShadowBurst", 10), AllAbilitiesWhenTrigger=[WARD])))
