#include <map>
#include <nlohmann/json.hpp>
#include <set>

#include "config/ConfigEvent.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "engine/time/Clock.h"
#include "events/ItemEvents.h"
#include "events/RiseOfEmpire.h"
#include "events/hub/HubEntries.h"
#include "support/EngineTest.h"
#include "ui/reddot/NoticeRules.h"

namespace talvenor {
namespace {

struct HubEntriesTest : EngineTest {
    std::shared_ptr<ClientDataPlayer> player = std::make_shared<ClientDataPlayer>("me");

    HubEntriesTest() {
        GameConfigManager::LoadAll();
        ClientDataPlayer::SetPlayerMe(player);
        player->Statistic.Sync({{"stage", 605}});
        nlohmann::json rows = nlohmann::json::array();  // all events run in the same two weeks
        for (const ConfigEventRecord* event : GameConfigManager::configEvent->Records())
            rows.push_back({{"id", event->id},
                            {"eventType", event->eventType},
                            {"unlockAt", event->unlockAt},
                            {"activeAt", "2030-05-01 00:00:00"},
                            {"concludedAt", "2030-05-13 00:00:00"},
                            {"expiredAt", "2030-05-15 00:00:00"},
                            {"active", true}});
        GameConfigManager::configEvent->LoadFromJson(rows.dump());
    }
    ~HubEntriesTest() override { Clock::SetUtcNow({}); }

    std::multiset<EventID> ShownOn(int day) const {
        Clock::SetUtcNow(DateTime::Of(2030, 5, day));
        std::multiset<EventID> shown;
        for (const HubEntry& entry : HubEntry::All())
            if (entry.look(*player, entry).isShown) shown.insert(entry.id);
        return shown;
    }
};

TEST_F(HubEntriesTest, EventsComeAndGoWithTheirWindows) {
    using enum EventID;
    const auto always = ShownOn(20);
    std::multiset<EventID> playing{LostSigils, TreasureHunter, Halloween,    CollectKey,  CollectKey,
                                   Lunar,      LunarBoss,      LostTreasure, Matrix,      FortuneWheel,
                                   NagaBoss,   WorldBoss,      ClanGift,     CustomBundle};
    playing.insert(always.begin(), always.end());
    EXPECT_EQ(ShownOn(1), playing);
    EXPECT_EQ(ShownOn(12), playing);
    for (EventID boss : {LunarBoss, NagaBoss}) playing.erase(boss);  // nothing is won any more
    EXPECT_EQ(ShownOn(13), playing);
    EXPECT_EQ(ShownOn(14), playing);
    EXPECT_EQ(ShownOn(15), always);

    player->Statistic.Sync({{"stage", 604}});
    EXPECT_EQ(ShownOn(1).count(CollectKey), 1u) << "the matrix of keys opens later";
    player->Statistic.Sync({{"stage", 101}});
    EXPECT_EQ(ShownOn(1).count(TreasureHunter), 0u);
}

/// On an event's last days there is nothing left to fight, and of the player's own event nothing to fetch.
TEST_F(HubEntriesTest, TheWayHereHasNoRedDotForWhatIsOver) {
    MyPFData& data = player->Data;
    data.KeyReward.CreatePlayerAt = DateTime::Of(2031, 1, 1);  // no gifts for newcomers
    data.KeyEvent.lunar->flagSeenDaily = data.KeyEvent.fortuneWheel->seenEvent = true;
    data.KeyActivity.riseOfEmpire = std::make_shared<RiseOfEmpire>(RiseOfEmpire{
        .expireAt = DateTime::Of(2030, 5, 12), .dictLookup = {{0, false}}, .numEpicOrAboveAcquired = 99});
    Clock::SetUtcNow(DateTime::Of(2030, 5, 11));
    EXPECT_TRUE(IsNoticeable(NoticeType::EVENT, *player));
    Clock::SetUtcNow(DateTime::Of(2030, 5, 13));
    EXPECT_FALSE(IsNoticeable(NoticeType::EVENT, *player));
}

}  // namespace
}  // namespace talvenor
