#include "heroes/team_setup/PlayerBattleHeroData.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PlayerBattleHeroData, Member<&Self::idx>(), Member<&Self::id>(), Member<&Self::ins>(), Member<&Self::lv>(),
         Member<&Self::t>(), Member<&Self::d>(), Member<&Self::f>(), Member<&Self::sig>(), Member<&Self::levelTree>(),
         Member<&Self::skin>());
DESCRIBE(PlayerBattleSkinData, Member<&Self::hid>(), Member<&Self::id>());

}  // namespace talvenor
