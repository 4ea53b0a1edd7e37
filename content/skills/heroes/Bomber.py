from skills.parts import *

FUSE = 0.8
BURST = act(around(1), hurt(per(170, 170, 200), "Physical", vfx="FireHit", CameraShake="PowerAvg", Tag="BomberUltimate"),
            after=FUSE)
BOMB = there(dict(BURST, EffectAtCastPoint=effect("BarrelProjectile", FUSE, Offset=[0, 0.4, 0]),
                  EffectAtCastPointWhenInterval=effect("FireBurst")),
             act(around(0), from_level(2, push(2)), after=FUSE))
skill("BomberUltimate", ultimate(), last(TARGET, lob([BOMB], "BarrelProjectile")))

# They hop from one enemy to the next.
skill("BomberAbility1", passive(every_seconds(7)),
      last(chosen("RandomHero", per(1, 2, 2)), asset(
          "MultiTargetParabolProjectileAction", totalExtraTarget=per(3, 6, 6), extraTargetFinder=chosen("RandomHero"),
          parabols=dict(Height=1.5, IsDestroyWhenHit=False, **flying("FriendProjectile", 9)),
          actionWhenHitEnemies=[hurt(per(35, 35, 50), "Physical", vfx="FireHit")])))
