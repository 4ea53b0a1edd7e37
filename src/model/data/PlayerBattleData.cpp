#include "model/data/PlayerBattleData.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PlayerBattleHeroData, MEMBERS(idx, id, ins, lv, t, d, f, sig, levelTree, skin));
DESCRIBE(PlayerBattleGearData, MEMBERS(hid, id, s, r, t));
DESCRIBE(PlayerBattleSkinData, MEMBERS(hid, id));
DESCRIBE(PlayerBattleDataResult, Member<&Self::heroes>("h"), Member<&Self::gears>("g"),
         Member<&Self::levelStrengthen>("ls"), Member<&Self::skins>("s"));
DESCRIBE(PlayerBattleDataParam, MEMBERS(id, gm));

}  // namespace talvenor
