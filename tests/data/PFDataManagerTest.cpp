#include <nlohmann/json.hpp>

#include "data/PFCatalog.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/describe/Json.h"
#include "engine/time/Clock.h"
#include "foundation/SessionReset.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PlayerNotice.h"
#include "model/pvp/Leaderboards.h"
#include "model/social/PrivateMail.h"
#include "support/EngineTest.h"
#include "support/TestAccounts.h"

namespace talvenor {
namespace {

using Json = TestAccounts::Json;

struct PFDataManagerTest : EngineTest {
    TestAccounts accounts;
    LogWatcher quiet{[](LogLevel, std::string_view) {}};
    PFDataManager& data = PFDataManager::Instance();

    PFDataManagerTest() { PlayFabClient::LogIn({.PlayFabId = "player", .SessionTicket = "ticket"}); }

    void Offer(const std::vector<std::pair<const char*, double>>& news) {  // ids, and their age in days
        accounts.answers["GetTitleNews"] = [news](const Json&) {
            Json list = Json::array();
            for (const auto& [id, days] : news)
                list.push_back({{"NewsId", id},
                                {"Title", id},
                                {"Body", "words"},
                                {"Timestamp", UtcTime::Now().AddSeconds(-days * 86400).ToText()}});
            return Json{{"News", list}};
        };
        data.GetTitleNews();
    }
    std::string NewsIds() const {
        std::string ids;
        for (const auto& news : data.newsRead) ids += std::string(news->id) + " ";
        return ids;
    }
};

TEST_F(PFDataManagerTest, NewsLastForAWeekAndStayDeleted) {
    data.ReadDocuments({{"News", R"([{"0":"deleted","1":2},{"0":"gone","1":1},{"0":"old","1":1}])"}});
    Offer({{"deleted", 1}, {"old", 7.01}, {"fresh", 6.9}, {"late", 7}});
    EXPECT_EQ(NewsIds(), "deleted fresh ");
    EXPECT_EQ(data.newsRead[0]->status, MailStatus::DELETED);
    EXPECT_EQ(data.newsRead[0]->body, "words");
    Offer({});
    EXPECT_EQ(NewsIds(), "deleted fresh ") << "no answer is no reason to forget";
    data.UpdateNewsRead();
    EXPECT_EQ(accounts.documents["News"], R"([{"0":"deleted","1":2},{"0":"fresh","1":0}])");
}

/// If a document can't be read, saving an empty one in its place would lose it for good.
TEST_F(PFDataManagerTest, OnlyWhatWasReadIsWrittenBack) {
    const auto writes = [&] {
        int kept = 0;
        const auto count = [&](bool isKept) { kept += isKept; };
        data.UpdateNewsRead(count);
        data.UpdateInbox(count);
        data.UpdateNotices(count);
        return kept;
    };
    EXPECT_EQ(writes(), 0) << "before the login";
    data.ReadDocuments({{"News", "damaged"}, {"Inbox", "damaged"}, {"Notice", "damaged"}});
    Offer({{"fresh", 1}});
    EXPECT_EQ(writes(), 0);
    data.ReadDocuments(kEmpty);
    ASSERT_TRUE(data.notices) << "a new player has none yet";
    EXPECT_EQ(writes(), 3);

    data.notices->tickBountyViewed = 5;
    data.ClearLeaderboards();
    ASSERT_TRUE(data.notices) << "a closed leaderboard is no reason to forget";
    data.UpdateNotices();
    EXPECT_NE(accounts.documents["Notice"].find(R"("b":5)"), std::string::npos);
    OnSessionReset()();
    EXPECT_EQ(writes(), 0) << "the next player may be somebody else";
    accounts.isBroken = true;
    data.ReadDocuments(kEmpty);
    EXPECT_EQ(writes(), 0) << "the service has taken nothing";
}

TEST_F(PFDataManagerTest, AfterAClockThatWasAheadDailyDotsAreBackTomorrow) {
    const DateTime late = UtcTime::Now().AddDays(31);
    data.ReadDocuments({{"Notice", ToJson(PlayerNotice{.tickBountyViewed = late.ticks})}});
    EXPECT_EQ(data.notices->tickBountyViewed, UtcTime::Tomorrow().ticks);
}

/// The server adds mails to the same document.
TEST_F(PFDataManagerTest, AMailThatArrivesMeanwhileStaysAndADeletedOneDoesNotReturn) {
    accounts.documents["Inbox"] = R"([{"i":"old"},{"i":"read"}])";
    data.ReadDocuments(accounts.documents);
    const auto ids = [&] {
        std::string all;
        for (const auto& mail : data.inboxes) all += std::string(mail->id) + " ";
        return all;
    };
    accounts.documents["Inbox"] = R"([{"i":"old"},{"i":"read"},{"i":"new"}])";
    data.inboxes.RemoveAt(0);
    data.inboxes[0]->status = MailStatus::READ;
    data.UpdateInbox();
    EXPECT_EQ(ids(), "read new ");
    EXPECT_NE(accounts.documents["Inbox"].find("new"), std::string::npos);
    EXPECT_EQ(accounts.documents["Inbox"].find("old"), std::string::npos);
    data.ParseInbox(R"([{"i":"old"},{"i":"read"},{"i":"newest"}])");  // an older state from the server
    EXPECT_EQ(ids(), "read new newest ");
    EXPECT_EQ(data.inboxes[0]->status, MailStatus::READ);
}

TEST_F(PFDataManagerTest, KeepsEachBoardUntilThePlayerHasMoved) {
    const auto board = [](const char* player) {
        auto row = std::make_shared<CacheLeaderboardEntry>();
        row->PlayFabId = player;
        return PFDataManager::Board{row};
    };
    EXPECT_TRUE(data.GetLeaderboardCache(LeaderboardType::TOWER).IsNull());
    data.SetLeaderboardCache(CacheDataType::Tower_Leaderboard, board("a"));
    data.SetLeaderboardCache(CacheDataType::Stage_Leaderboard, board("b"));
    data.SetLeaderboardCache(CacheDataType::TowerElf_Leaderboard, board("c"));
    EXPECT_EQ(data.GetLeaderboardCache(LeaderboardType::TOWER_ELF)[0]->PlayFabId, "c");
    data.ClearTowerBoard();
    EXPECT_TRUE(data.GetLeaderboardCache(LeaderboardType::TOWER).IsNull());
    EXPECT_EQ(data.GetLeaderboardCache(LeaderboardType::CAMPAIGN)[0]->PlayFabId, "b");
    data.ClearLeaderboards();
    EXPECT_TRUE(data.GetLeaderboardCache(LeaderboardType::CAMPAIGN).IsNull());
}

TEST_F(PFDataManagerTest, OpponentsFightWithTheTeamOfTheMode) {
    GameConfigManager::LoadAll();
    const ConfigHeroRecord& hero = *GameConfigManager::configHero->Records()[0];
    accounts.answers["ExecuteCloudScript"] = [&](const Json& request) {
        const Json whose = Json::parse(request["FunctionParameter"].get<std::string>());
        const int mode = whose["gm"];
        Json rows = Json::array();
        if (mode != static_cast<int>(GameMode::TOWER))
            for (int team : {0, 2, 3})
                rows.push_back({{"idx", team},
                                {"id", hero.catalogId},
                                {"ins", "h"},
                                {"lv", 900 * mode},
                                {"t", 9},
                                {"f", team}});
        rows.push_back({{"idx", 6}, {"id", "Nobody"}, {"ins", "x"}});
        const Json result{{"h", rows}, {"ls", 3}, {"s", Json::array({{{"hid", "h"}, {"id", 8}}})}};
        return Json{{"FunctionResult", result.dump()}};
    };
    PFDataManager::Team team;
    const auto take = [&](const PFDataManager::Team& found, const auto&) { team = found; };
    data.FetchPlayerBattleData("foe", GameMode::ARENA, take);
    ASSERT_EQ(team.size(), 3u);
    const BattleHeroInfo fighter = *team[0];
    EXPECT_EQ(fighter.id, hero.id);
    EXPECT_EQ(fighter.level, 800);
    EXPECT_EQ(fighter.tier, 5);
    EXPECT_EQ(fighter.levelStrengthen, 3);
    EXPECT_EQ(fighter.skinId, 8);
    data.FetchPlayerBattleData("foe", GameMode::CAMPAIGN, take);
    EXPECT_EQ(team[0]->level, 1) << "another mode, another team";
    data.FetchPlayerBattleData("foe", GameMode::ARENA, take);
    EXPECT_EQ(accounts.asked["ExecuteCloudScript"], 2) << "both are known";
    Clock::SetUtcNow(UtcTime::Now().AddSeconds(61));
    data.FetchPlayerBattleData("foe", GameMode::ARENA, take);
    EXPECT_EQ(accounts.asked["ExecuteCloudScript"], 3) << "the team may be another one by now";
    Clock::SetUtcNow({});

    List<PFDataManager::Team> teams;
    data.FetchPlayerTeamBattleData("foe", GameMode::TOURNAMENT,
                                   [&](const auto& found, const auto&) { teams = found; });
    ASSERT_EQ(teams.size(), 3u);
    EXPECT_TRUE(teams[0].Contains(0) && teams[1].empty() && teams[2].Contains(2));
}

TEST_F(PFDataManagerTest, TheCatalogOfASecondDownloadTakesThePlaceOfTheFirst) {
    accounts.answers["GetCatalogItems"] = [](const Json&) {
        return Json::parse(R"({"Catalog": [{"ItemId": "day1", "ItemClass": "NewComerLogin"},
            {"ItemId": "odd"}, {"ItemId": "chest", "ItemClass": "GiftBox",
             "Container": {"ItemContents": ["ELIXIR", "ELIXIR"], "VirtualCurrencyContents": {"GE": 50}},
             "VirtualCurrencyPrices": {"GE": 120}}]})");
    };
    for (int time : {1, 2}) {
        PFCatalog::StartDownloadCatalog();
        ASSERT_EQ(PFCatalog::NewComerLoginReward.size(), 1u) << time;
    }
    EXPECT_FALSE(PFCatalog::IsContainItem("odd"));
    const CatalogItem* chest = PFCatalog::FindCatalogItem("chest");
    ASSERT_TRUE(chest && chest->Container);
    EXPECT_EQ(chest->Container->ItemContents.Count(), 2);
    EXPECT_EQ(chest->VirtualCurrencyPrices.Get("GE"), 120);
}

}  // namespace
}  // namespace talvenor
