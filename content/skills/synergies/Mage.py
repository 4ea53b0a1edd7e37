from skills.parts import *

for name, factor in ("Mage2", 1.06), ("Mage4", 1.15):
    synergy(name, kin(of_class="Mage"),
            asset("SpellPower", upgradePowerSpell=dict(modifierDamaged=dict(factor=factor),
                                                       modifierCCTimer=dict(factor=1), canCritical=dict(factor=1.5))))
