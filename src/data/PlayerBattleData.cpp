#include "data/PlayerBattleData.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PlayerBattleHeroData, Member<&Self::idx>(), Member<&Self::id>(), Member<&Self::ins>(), Member<&Self::lv>(),
         Member<&Self::t>(), Member<&Self::d>(), Member<&Self::f>(), Member<&Self::sig>(), Member<&Self::levelTree>(),
         Member<&Self::skin>());
DESCRIBE(PlayerBattleGearData, Member<&Self::hid>(), Member<&Self::id>(), Member<&Self::s>(), Member<&Self::r>(),
         Member<&Self::t>());
DESCRIBE(PlayerBattleSkinData, Member<&Self::hid>(), Member<&Self::id>());
DESCRIBE(PlayerBattleDataResult, Member<&Self::heroes>("h"), Member<&Self::gears>("g"),
         Member<&Self::levelStrengthen>("ls"), Member<&Self::skins>("s"));
DESCRIBE(PlayerBattleDataParam, Member<&Self::id>(), Member<&Self::gm>());

}  // namespace talvenor
