from skills.parts import *

skill("LeoricUltimate", ultimate(cast=0.5),
      act(ahead(2, 140), hurt(per(150, 200, 200), "Physical", vfx="StoneHit", CameraShake="PowerAvg"), stun(per(1.2, 1.2, 2)),
          vfx="StoneBurst"))
LAST_CURSE = dict(FindCharacter=around(2), ignore="None",
                  subActionsBasedOnTargetBeaviour=[keep_hurting(45, 5, vfx="ShadowHit")])
skill("LeoricAbility1", passive(BEGINNING),
      act(SELF, asset("Resurrection", TimeToResurrection=2, HpPercentWhenResurrected=per(0.2, 0.35, 0.35),
                      ActWhenResurrected=[asset("DeathDefied", timeExists=0.8)]), seconds=9999),
      from_level(3, last(SELF, asset("CurseAction", IsUseMessageDispatcherInstead=False, SubActionWhenTargetDead=LAST_CURSE))))
