from skills.parts import *

CUTS_LAST = per(3, 3, 5)
skill("AtharinaUltimate", ultimate(look=None, perform=2),
      act(chosen("RandomHero", 2, cells=2), hurt(per(45, 60, 60), "Physical", vfx="SlashHit"),
          burn(20, CUTS_LAST, "Physical", vfx="SlashHit", wounds=True), bleed(0.2, CUTS_LAST), every=0.3, seconds=2.1),
      from_level(3, act(SELF, change("PercentDecreaseDamge", 25, 2.1))))
# Her blows cut as well, so nobody falls near her uncut.
skill("AtharinaAbility1", passive(BEGINNING),
      act(SELF, asset("DaggerEnd", Stack=4, PercentHpLeech=0.1, Bleed=dict(
          PercentAttack=0.2, Duration=CUTS_LAST, Interval=1, damageType="Physical",
          EffectOnVictim=effect("SlashHit"))), seconds=9999),
      last(around(9), when_dead(ability(act(SELF, change("AttackDamage", per(8, 12, 12), 9999), fury(per(15, 25, 25)))))))
signature("AthaSign0", "AthaSign0", PercentRatio=0.25)
