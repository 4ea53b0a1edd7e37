from skills.parts import *

skill("OdinUltimate", ultimate(),
      last(SELF, chain(per(4, 5, 6), [asset("CreateDamageBasedOnHp", IsCaster=False, Type="CurrentHP", PercentFactor=0.05,
                                              damageType="Magical"), hurt(90, vfx="LightningHit")])))
skill("OdinAbility1", passive(BEGINNING), act(SELF, change("CriticalRate", flat=per(8, 14, 20), seconds=9999)))
