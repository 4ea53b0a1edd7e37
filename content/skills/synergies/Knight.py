from skills.parts import *

for name, defense, chance in ("Knight2", 12, 15), ("Knight4", 25, 30):
    synergy(name, kin(of_class="Knight"),
            asset("KnightSynergy", PercentDefense=say("+% defence", defense),
                  ChanceIgnoreCriticalDamaged=say("%", chance).each(lambda chance: chance + 1)))
