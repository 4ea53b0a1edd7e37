from skills.parts import *

skill("BomberBossUltimate", ultimate(type="BomberBossUltimate"),
      asset("BomberUltimateAbility", UnitToThrow=TARGET, targetBehaviour=around(2),
            Damaged=hurt(say("% attack", 200), "Physical", vfx="FireHit"),
            FxBoomThrow=effect("BarrelProjectile", 9, Scale=[2, 2, 2]),
            FxAtPoint=effect("FireField", 0.6, Scale=[5, 1, 5]),
            VfxExplosion=effect("FireBurst", Scale=[5, 1, 5]), CameraShake="PowerAvg", IsLevel2=True))
skill("BomberBossAbility1", active(every_seconds(15), look=None),
      asset("HellishRageAbility", createDamageConfig=hurt(60, vfx="FireHit"),
            breakShieldConfig=asset("BreakShield", EffectBreak=effect("ShieldBurst", Scale=[5, 1, 5])),
            igniteBurnedConfig=dict(PercentBasedOnAttack=say_share("% attack a second", 0.15), Duration=5, Interval=1,
                                    damageType="Magical",
                                    EffectOnVictim=effect("FireBurn", 5))))
skill("BomberBossAbility2", passive(BEGINNING), act(SELF, enrage(), seconds=9999))
