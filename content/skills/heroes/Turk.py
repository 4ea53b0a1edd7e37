from skills.parts import *

# As far from everybody as three cells allow.
RETREAT = asset("FlyAction", targetMoveTo=SELF, Duration=0.4,
                poitionToTeleport=asset("FindPositionToMove", Range=3, type="BeHind"))
ARROW = [hurt(per(80, 75, 70), "Physical")]
PACE = dict(every=per(0.7, 0.5, 0.5), seconds=4)
skill("TurkUltimate", ultimate(look="FarthestEnemies"),
      last(SELF, RETREAT),
      last(chosen("FarthestEnemies"), per(*[shot(ARROW, "ArrowProjectile", 22, **PACE)] * 2,
                                          shot(ARROW, "ArrowProjectile", 22, pierces=True, distance=14, **PACE)),
           after=0.5, follow=True))


def brew(strength):
    return asset("PoisonCaskBurn", IgniteBurned=dict(
        PercentBasedOnAttack=share(strength), Duration=5, Interval=1, damageType="Magical", EffectOnVictim=effect("PoisonBurn", 5),
        PercentDecreaseAttackDamaged=dict(percent=-12), PercentDecreaseManaRengen=dict(percent=-20)))


skill("TurkAbility1", passive(every_seconds(8)),
      last(chosen("RandomHero"), lob([brew(per(30, 45, 45))], "BoulderProjectile")),
      from_level(3, last(around(1), place(6, entering=[brew(30)]), follow=True, vfx="PoisonField")))
