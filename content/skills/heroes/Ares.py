from skills.parts import *

skill("AresUltimate", ultimate(look=None, perform=1),
      act(around(2), hurt(per(200, 250, 250), "Physical", vfx="FireHit", CameraShake="PowerAvg"), from_level(3, push(1)), vfx="FireBurst"))
skill("AresAbility1", passive(every_hits(3)), act(SELF, change("AttackDamage", per(4, 6, 6), 9999), from_level(3, heal(percent_of_hp=2))))
