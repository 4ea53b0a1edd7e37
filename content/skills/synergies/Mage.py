from skills.parts import *

for name, percent in ("Mage2", 6), ("Mage4", 15):
    synergy(name, kin(of_class="Mage"),
            asset("SpellPower", upgradePowerSpell=dict(modifierDamaged=dict(factor=say("+%",
                                                                                       percent).each(lambda percent: 1 + percent / 100)),
                                                       modifierCCTimer=dict(factor=1), canCritical=dict(factor=1.5))))
