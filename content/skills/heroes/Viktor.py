from skills.parts import *

skill("ViktorUltimate", ultimate(cast=0.6, look="CenterEnemies"),
      last(around(per(2, 2, 3)), place(4, entering=[state("Silent", 2)], inside=[hurt(68, vfx="LightningHit")],
                                       every=per(0.8, 0.6, 0.6)), point=CROWD, follow=True, vfx_there="LightningField"))
skill("ViktorAbility1", passive(every_seconds(9)),
      last(around(1), place(4, entering=[from_level(3, change("MovementSpeed", -40, 4))], inside=[hurt(30, vfx="LightningHit")],
                            ending=[from_level(2, stun(1))]), follow=True, vfx_there="LightningField",
           point=asset("PrevFindPointCenter", typeFinder="AttackTarget", relation="Enemies")))
