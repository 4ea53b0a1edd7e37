from skills.parts import *

skill("BomberUltimate", ultimate(),
      asset("BomberUltimateAbility", UnitToThrow=TARGET, targetBehaviour=around(1),
            Damaged=hurt(say("% attack", 250, 250, 310), "Physical", vfx="FireHit"),
            FxBoomThrow=effect("BarrelProjectile", 9),
            FxAtPoint=effect("FireField", 0.6, Scale=[3, 1, 3]),
            VfxExplosion=effect("FireBurst", Scale=[3, 1, 3]), CameraShake="PowerAvg", IsLevel2=from_level(2, True),
            RangeKnock=2, IsLevel3=from_level(3, True), RangeIllusion=3, PercetCanEliminate=40))
# They hop from one enemy to the next.
skill("BomberAbility1", active(every_seconds(7)),
      last(chosen("RandomHero", say("", 1, 2, 2, at=[2])), asset(
          "MultiTargetParabolProjectileAction", totalExtraTarget=per(3, 6, 6), extraTargetFinder=chosen("RandomHero"),
          parabols=dict(Height=1.5, IsDestroyWhenHit=False, **flying("FriendProjectile", 9)),
          actionWhenHitEnemies=[hurt(say("% attack", 60, 60, 85), "Physical", vfx="FireHit")])))
signature("Bomber",
          step("Every enemy his bomb hits makes the volunteers {percentBonusPerStack}% stronger, up to {maxPowerStack} "
               "times.",
               BomberSign0=dict(maxPowerStack=12, percentBonusPerStack=10,
                                bomberSuicideDamageNormmalize=dict(factor=2))),
          step("Every enemy his bomb hits also makes their blasts stun {stunTimePerStack} seconds longer.",
               BomberSign0=dict(stunTimePerStack=0.06)),
          step("The volunteers' extra damage also reaches enemies more than {suicideSquadRange} cells away from him.",
               BomberSign0=dict(isDamageOutside=True, suicideSquadRange=2)),
          step("Every enemy makes the volunteers {percentBonusPerStack}% stronger, and he begins each battle with full "
               "fury.", act(SELF, fury(100)), BomberSign0=dict(percentBonusPerStack=20)))
