#include <algorithm>
#include <nlohmann/json.hpp>
#include <set>

#include "app/menu/NoticeRules.h"
#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/time/Clock.h"
#include "events/hub/HubEntries.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigEvent.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/data/PlayerNotice.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/events/RiseOfEmpire.h"
#include "support/EngineTest.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {
namespace {

struct HubEntriesTest : EngineTest {
    std::shared_ptr<ClientDataPlayer> player = std::make_shared<ClientDataPlayer>("me");

    HubEntriesTest() {
        GameConfigManager::LoadAll();
        SetPlayerMe(player);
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
    auto playing = ShownOn(1);
    EXPECT_TRUE(std::ranges::includes(
        playing,
        std::multiset{LostSigils, TreasureHunter, Halloween, CollectKey, CollectKey, Lunar, LunarBoss,
                      LostTreasure, Matrix, FortuneWheel, NagaBoss, WorldBoss, ClanGift, CustomBundle}));
    EXPECT_EQ(ShownOn(12), playing);
    for (EventID boss : {LunarBoss, NagaBoss}) playing.erase(boss);  // their rewards can't be won any more
    EXPECT_EQ(ShownOn(13), playing);
    EXPECT_EQ(ShownOn(14), playing);
    EXPECT_EQ(ShownOn(15), always);

    player->Statistic.Sync({{"stage", 604}});
    EXPECT_EQ(ShownOn(1).count(CollectKey), 1u) << "the matrix of keys opens later";
    player->Statistic.Sync({{"stage", 101}});
    EXPECT_EQ(ShownOn(1).count(TreasureHunter), 0u);
}

TEST_F(HubEntriesTest, EachHasItsPicture) {
    for (const HubEntry& entry : HubEntry::All()) {
        const std::string picture = entry.prize ? entry.prize() : std::string(entry.picture);
        EXPECT_TRUE(SpriteResource::GetSprite(picture)) << picture;
    }
}

TEST_F(HubEntriesTest, ADotGoesUntilItsMarkRunsOut) {
    auto& notices = PFDataManager::Instance().notices;
    notices = std::make_shared<PlayerNotice>();
    for (auto mark : {&PlayerNotice::tickEventHalloween, decltype(&PlayerNotice::tickEventHalloween)()}) {
        const HubEntry entry{.id = EventID::Halloween, .mark = mark, .markUntil = UtcTime::Tomorrow};
        EXPECT_TRUE(entry.IsUnseen());
        *entry.Mark() = UtcTime::ConvertToUnixTimestamp(entry.markUntil());
        EXPECT_FALSE(entry.IsUnseen());
    }
    notices = nullptr;
}

TEST_F(HubEntriesTest, NoDotCallsToWhatIsOver) {
    const auto waitsOn = [&](int day) {
        Clock::SetUtcNow(DateTime::Of(2030, 5, day));
        return IsNoticeable(NoticeType::EVENT, *player) ||
               UINotificationManager::CheckGameEvent(GameEventType::Lost_Sigil);
    };
    player->Data.KeyReward.NewComerLoginReward = nullptr;
    KeyEvent& events = *player->Data.KeyEvent;
    events.lunar = nullptr, events.fortuneWheel = nullptr, events.lostSigil = nullptr;
    EXPECT_FALSE(waitsOn(12));
    events.lunar = std::make_shared<EventLunar>();
    events.lunar->flagSeenDaily = true;
    EXPECT_TRUE(waitsOn(12));
    EXPECT_FALSE(waitsOn(13));
    events.lunar = nullptr;
    events.fortuneWheel = std::make_shared<EventFortuneWheel>();
    events.fortuneWheel->seenEvent = true;
    EXPECT_TRUE(waitsOn(12));
    EXPECT_FALSE(waitsOn(13));
    events.fortuneWheel = nullptr;
    events.lostSigil = std::make_shared<EventLostSigil>();
    EXPECT_TRUE(waitsOn(12));
    EXPECT_FALSE(waitsOn(13));
    events.lostSigil = nullptr;
    player->Data.KeyActivity.riseOfEmpire = std::make_shared<RiseOfEmpire>(RiseOfEmpire{
        .expireAt = DateTime::Of(2030, 5, 12, 1), .dictLookup = {{0, false}}, .numEpicOrAboveAcquired = 99});
    EXPECT_TRUE(waitsOn(12));
    EXPECT_FALSE(waitsOn(13));
}

}  // namespace
}  // namespace talvenor
