#include "events/comeback/UIEventComebackClan.h"
#include "foundation/UtcTime.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "social/clan/ClientClanManager.h"
#include "support/EngineTest.h"

namespace talvenor {

struct ComebackClan : EngineTest {
    ~ComebackClan() override { ClientClanManager::ClearAll(); }

    static bool IsLively(int here, int away) {
        auto clan = std::make_shared<MasterClan>();
        for (int i = 0; i < here + away; ++i) {
            auto member = std::make_shared<ClanMember>();
            member->loginAt = UtcTime::CurrentSeconds() - (i < here ? 60 : 3 * UtcTime::SECOND_IN_DAY);
            clan->members.push_back(member);
        }
        ClientClanManager::myClan = clan;
        return UIEventComebackClan::IsClanActive();
    }
};

TEST_F(ComebackClan, AMostlyInactiveClanIsReplacedByOthers) {
    EXPECT_TRUE(IsLively(9, 0));
    EXPECT_TRUE(IsLively(4, 5));
    EXPECT_FALSE(IsLively(3, 6)) << "two thirds stay away";
    EXPECT_FALSE(IsLively(1, 8));
    EXPECT_FALSE(IsLively(1, 0)) << "nobody else is there";
}

}  // namespace talvenor
