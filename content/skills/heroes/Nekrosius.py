from skills.parts import *

BELL = [hurt(per(120, 150, 110), vfx="ShadowHit"), state("Silent", per(2, 2.5, 2.5)),
        asset("CameraShakeAction", NameShake="MediumLong")]
USE = ultimate()
USE["perform"]["VFXAtCaster"] = dict(VfxName="ShadowBurst", VfxInHalloween="FireBurst", Duration=1)
skill("NekrosiusUltimate", USE, act(around(2), *BELL, vfx_there="ShadowBurst"),
      from_level(3, act(around(2), *BELL, after=0.9, vfx="ShadowBurst")))
skill("NekrosiusAbility1", passive(BEGINNING),
      last(around(1), place(9999, entering=[asset("DebuffHealing", percentDecreaseHealing=per(30, 55, 55)),
                                            from_level(3, change("Defense", -15, 9999))]), follow=True))
