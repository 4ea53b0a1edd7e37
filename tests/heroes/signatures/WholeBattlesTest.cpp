#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

// Seven against seven until one side has fallen, so that everybody's signature meets everybody else's.
TEST(WholeBattles, WithAllSignaturesGoTheSameWayAgain) {
    Battle loadsTheTables({Dummy()}, {Dummy()});
    std::vector<std::string> names;
    for (const auto* record : GameConfigManager::configSignatureAbility->Records())
        names.push_back(record->name);
    for (size_t first = 0; first < names.size(); first += 14) {
        const auto fight = [&] {
            const auto hero = [&](size_t i) {
                return Hero(names[(first + i) % names.size()]).Level(130).Signature(30);
            };
            Battle battle({hero(0), hero(1), hero(2), hero(3), hero(4), hero(5), hero(6)},
                          {hero(7), hero(8), hero(9), hero(10), hero(11), hero(12), hero(13)});
            for (int second = 0; second < 90 && !battle.Game().isEndGame; ++second) battle.Run(1);
            battle.Run(1);
            EXPECT_EQ(battle.errors, "");
            return battle.Trace();
        };
        EXPECT_EQ(fight(), fight()) << "from " << names[first] << " on";
    }
}

}  // namespace
}  // namespace talvenor
