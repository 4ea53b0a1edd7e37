from skills.parts import *

PREY = chosen("HighestAttackDamage")

skill("LionidasUltimate", ultimate(look="HighestAttackDamage"),
      last(SELF, leap(PREY, "Front", 0.4, then=[hurt(per(150, 190, 190), "Physical", vfx="SlashHit", CameraShake="PowerFast")])),
      act(around(1), push(2), after=0.45, vfx="WindBurst"),
      from_level(3, act(SELF, change("PercentDecreaseDamge", 20, 5), after=0.45)))
# In the middle of the hunt he is at his strongest.
skill("LionidasAbility1", passive(BEGINNING),
      act(SELF, asset("EffectOnTakeNormalAttack", effect=dict(stack=per(4, 3, 3), _Acts=[
          change("AttackSpeed", 15, 4), change("CriticalRate", flat=10, seconds=4)]))),
      from_level(3, act(SELF, asset("AddNewAbility", AllAbilitiesWhenTrigger=[
          asset("ProximityAllied", Finder=around(1), AmountAvailable=2, Duration=9999, Interval=0.5, PercentAttackIncrease=12,
                Vfx=effect("EnemyRage", 9999))]))))
