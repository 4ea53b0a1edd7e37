from skills.parts import *

ONCE = say("% attack", 120, 150)
BELL = [hurt(per(ONCE, ONCE, say("% attack a hit", 110)), vfx="ShadowHit"), state("Silent", say("s", 2, 2.5, 2.5)),
        asset("CameraShakeAction", NameShake="MediumLong")]
USE = ultimate()
USE["perform"]["VFXAtCaster"] = dict(VfxName="ShadowBurst", VfxInHalloween="FireBurst", Duration=1)
skill("NekrosiusUltimate", USE, act(around(2), *BELL, vfx_there="ShadowBurst"),
      from_level(3, act(around(2), *BELL, after=0.9, vfx="ShadowBurst")))
skill("NekrosiusAbility1", passive(BEGINNING),
      asset("NekrosiusAbility1", nekroPassiveAOETerm=around(1), percentDecreaseHealing=say("%", 30, 55, 55),
            percentDecreasePhysicResist=from_level(3, say("+%", 15)),
            grievousWoundsVfxSettings=effect("PoisonBurn", 9999),
            signatureBurnedConfig=dict(Duration=9999, Interval=1, damageType="Pure"),
            signatureBurnedVfxSettings=effect("FireBurn", 9999)))
signature("Nekrosius",
          step("The air around him also takes {percentMaxHpBurn}% of the enemies' health each second.",
               NekrosiusSign0=dict(percentMaxHpBurn=0.6)),
          step("Enemies near him heal {percentDecreaseHealing}% less.",
               NekrosiusSign0=dict(percentDecreaseHealing=75)),
          step("The air around him takes {percentMaxHpBurn}% of the enemies' health each second.",
               NekrosiusSign0=dict(percentMaxHpBurn=1)),
          step("Each enemy he kills heals him by {percentHealByUnitMaxHP}% of its health.",
               NekrosiusSign0=dict(isSign30=True, percentHealByUnitMaxHP=15)))
