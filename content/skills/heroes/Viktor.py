from skills.parts import *

skill("ViktorUltimate", ultimate(cast=0.6, look="CenterEnemies"),
      last(around(2), place(4, entering=[change("MovementSpeed", -40, 4)], inside=[hurt(per(50, 65, 65), vfx="LightningHit")],
                            ending=[from_level(3, stun(1))], every=0.8), point=CROWD, follow=True, vfx_there="LightningField"))
skill("ViktorAbility1", passive(every_hits(4)), last(TARGET, chain(per(2, 3, 4), [hurt(45, vfx="LightningHit")])))
