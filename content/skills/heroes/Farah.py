from skills.parts import *

HITS_ALL = nearby(around(1), hurt(45, "Physical", vfx="StoneHit"), IsIgnoreMaker=True)
skill("FarahUltimate", ultimate(),
      last(around(1), place(5, entering=[stun(0.8)], inside=[hurt(20, vfx="StoneHit")]), follow=True, vfx_there="StoneField",
           point=asset("PrevFindPointCenter", typeFinder="AttackTarget", relation="Enemies")),
      act(SELF, on_attacks([HITS_ALL]), from_level(2, change("AttackSpeed", 25, 5)),
          from_level(3, change("PercentManaRegen", 40, 5)), seconds=5))
# She counts every enemy that falls.
skill("FarahAbility1", passive(BEGINNING),
      last(around(9), when_dead(
          ability(act(SELF, change("AttackSpeed", per(8, 12, 12), 9999), change("AttackDamage", per(4, 6, 6), 9999))),
          from_level(3, ability(last(SELF, shield(0.08, 5)))))))
