from skills.parts import *

skill("RagnukUltimate", ultimate(look=None),
      act(around(3), hurt(per(130, 165, 165), vfx="HolyHit"), every=per(0, 0, 0.8), seconds=per(0, 0, 1.2)),
      act(around(3, "MyForce"), heal(per(70, 90, 90)), vfx="HolyHeal"))
skill("RagnukAbility1", passive(every_seconds(10)),
      last(around(2), place(5, inside=[hurt(35, vfx="HolyHit"), from_level(3, stun(0.4))]), follow=True, vfx="HolyField"))
