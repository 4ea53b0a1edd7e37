#include <gtest/gtest.h>

#include "model/config/ConfigTrailAscension.h"
#include "model/config/Tables.h"
#include "modes/trail/AscensionConditions.h"

namespace talvenor {

TEST(AscensionConditions, AreToldForEachRewardOfTheYear) {
    LoadShippedTables();
    for (const ConfigTrailAscensionRecord* month : GameConfigManager::ConfigTrailAscension->Records())
        for (const AscensionRewardInfo& floor : month->listFloorRewards)
            for (const AscensionReward& reward : floor.rewards)
                EXPECT_NE(GetStringQuestCondition(reward), "")
                    << month->month << ", " << floor.floor << ", " << reward.typeReward;
}

}  // namespace talvenor
