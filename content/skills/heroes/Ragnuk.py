from skills.parts import *

skill("RagnukUltimate", ultimate(look=None),
      act(around(3), hurt(per(110, 140, 140), vfx="HolyHit"), every=per(0, 0, 0.8), seconds=per(0, 0, 1.2), vfx="HolyBurst"),
      act(around(3, "MyForce"), heal(per(70, 90, 90)), vfx="HolyHeal"))
skill("RagnukAbility1", passive(every_seconds(10)),
      last(around(2), place(5, inside=[hurt(per(25, 32, 32), vfx="HolyHit"), from_level(3, stun(0.4))]), follow=True, vfx="HolyField"),
      last(around(2, "MyForce"), place(5, entering=[heal(per(25, 35, 35))]), follow=True))
