from skills.parts import *


def fury(change):
    return asset("ModifierAttribute", PropertiesChanged=[dict(PropertiesName="Fury", NewValue=change)])


skill("KeepyUltimate", ultimate(look="FarthestEnemies"),
      act(asset("ConeTerm", Range=4, Angle=160, relationShip="Enemies"), fury(-25), hurt(per(120, 160, 160), "Physical", vfx="SlashHit"),
          from_level(3, stun(1.2)), after=0.2),
      last(SELF, leap(chosen("FarthestEnemies"), "BeHind", 0.45)),
      act(SELF, fury(20), after=0.5))
# What falls near him comes back to him as health.
skill("KeepyAbility1", passive(BEGINNING),
      act(SELF, heal(percent_of_hp=per(5, 8, 8), basis="Lost"), every=3, seconds=9999),
      from_level(3, last(around(9), asset("CreateSoul", projectile=dict(
          boomerang=dict(Speed=9, TypesOfCollision="Owner", vfx=effect("HealProjectile", 5)),
          actionWhenHitTeamate=[heal(percent_of_hp=8)])))))
