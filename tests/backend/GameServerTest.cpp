#include <sqlite3.h>

#include <nlohmann/json.hpp>

#include "PeriodicUpdate.h"
#include "TestClient.h"
#include "engine/core/Log.h"
#include "engine/time/Clock.h"
#include "foundation/GiftSource.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/heroes/SavedTeams.h"
#include "model/items/GiftPack.h"
#include "model/net/KickReason.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/net/messages/FormationMessages.h"
#include "model/net/messages/HeroMessages.h"
#include "model/net/messages/LeaderboardMessages.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "model/net/messages/SummonMessages.h"

namespace talvenor::backend {

using GameServerTest = BackendTest;

TEST_F(GameServerTest, PlaysAStageAndPushesTheRewardAheadOfTheAnswer) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    EXPECT_EQ(client.known.Statistic.Get("stage"), 101);
    int gold = client.known.Currency.Get("GO");
    Text durin = client.Hero("hero_Durin"), kha = client.Hero("hero_Kha");

    EXPECT_EQ(client.ErrorOf(SetupFormationRequest{
                  .gameMode = GameMode::CAMPAIGN, .heroes = {{0, durin}, {2, kha}}, .powerRating = 900}),
              0);
    EXPECT_EQ(Json::parse(client.known.JsonEntities.Get(100))["l"], Json({{"0", durin}, {"2", kha}}));
    EXPECT_EQ(client.ErrorOf(CampaignStageBeginRequest{.playerStage = 101}), 0);
    auto won = client.Ask(CampaignStageCompletedRequest{.result = BattleResult::WIN});
    ASSERT_EQ(won.Header.Error, 0);
    EXPECT_EQ(won.newStage, 102);
    int reward = won.giftPack->PrimitiveInts.Get("GO");
    EXPECT_GT(reward, 0);
    EXPECT_EQ(client.known.Currency.Get("GO"), gold + reward);
    EXPECT_EQ(client.known.Statistic.Get("stage"), 102);

    Restart();  // and all of it is still there
    TestClient later(*this);
    ASSERT_EQ(later.Connect(), 0);
    EXPECT_EQ(later.known.Currency.Get("GO"), gold + reward);
    EXPECT_EQ(later.known.JsonEntities.Get(100), client.known.JsonEntities.Get(100));
}

TEST_F(GameServerTest, SellsLevelsAndHeroesForWhatThePlayerHas) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    Text durin = client.Hero("hero_Durin");
    int gold = client.known.Currency.Get("GO"), gems = client.known.Currency.Get("GE");

    EXPECT_EQ(client.ErrorOf(HeroLevelUpRequest{.heroInstanceId = durin, .currentLevel = 1, .uptoLevel = 3}),
              0);
    EXPECT_LT(client.known.Currency.Get("GO"), gold);
    EXPECT_EQ(Json::parse(client.known.JsonUpdateItems.back())["CustomData"]["lv"], "3");
    gold = client.known.Currency.Get("GO");
    EXPECT_EQ(client.ErrorOf(HeroLevelUpRequest{.heroInstanceId = durin, .currentLevel = 1, .uptoLevel = 3}),
              Error::HERO_INSTANCE_IS_DIRTY)
        << "twice";
    EXPECT_NE(client.ErrorOf(HeroLevelUpRequest{.heroInstanceId = durin, .currentLevel = 3, .uptoLevel = 30}),
              0)
        << "too dear";
    EXPECT_EQ(client.known.Currency.Get("GO"), gold);

    EXPECT_EQ(client.Ask(SummonHeroRequest{.summonType = SummonHeroType::GEM}).listHeroId.size(), 1u);
    EXPECT_LT(client.known.Currency.Get("GE"), gems);
    EXPECT_EQ(client.ErrorOf(SummonHeroRequest{.summonType = SummonHeroType::GEM_PACK10}),
              Error::NOT_ENOUGH_GEM);
}

TEST_F(GameServerTest, PaysForTheTimeAwayOnce) {
    Clock::SetUtcNow(DateTime::Of(2030, 1, 1, 8));
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    int gold = client.known.Currency.Get("GO");
    Clock::SetUtcNow(DateTime::Of(2030, 1, 1, 9));
    auto hour = client.Ask(CollectIdleRewardRequest{});
    EXPECT_NEAR(hour.elapseSeconds, 3600, 2);
    EXPECT_TRUE(hour.canAccumulate);
    EXPECT_EQ(client.known.Currency.Get("GO"), gold + hour.reward->PrimitiveInts.Get("GO"));
    EXPECT_GT(hour.reward->PrimitiveInts.Get("GO"), 0);
    EXPECT_EQ(client.Ask(CollectIdleRewardRequest{}).reward->PrimitiveInts.Get("GO"), 0);
    Clock::SetUtcNow(DateTime::Of(2030, 1, 4, 9));  // the chest is long full
    EXPECT_GT(client.Ask(CollectIdleRewardRequest{}).reward->PrimitiveInts.Get("GO"), 0);
    EXPECT_EQ(client.Ask(CollectIdleRewardRequest{}).reward->PrimitiveInts.Get("GO"), 0);
}

TEST_F(GameServerTest, ABattleGoesOnAfterACutAndCountsOnce) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    ASSERT_EQ(client.ErrorOf(CampaignStageBeginRequest{.playerStage = 101}), 0);
    ASSERT_EQ(client.Connect(), 0);  // the old connection is gone
    EXPECT_EQ(client.Ask(CampaignStageCompletedRequest{.result = BattleResult::WIN}).newStage, 102);
    int gold = client.known.Currency.Get("GO");
    EXPECT_EQ(client.ErrorOf(CampaignStageCompletedRequest{.result = BattleResult::LOSE}),
              Error::CAMPAIGN_END_INVALID);
    ASSERT_EQ(client.Connect(), 0);
    const auto again = client.Ask(CampaignStageCompletedRequest{.result = BattleResult::WIN});
    EXPECT_EQ(again.newStage, 102) << "the first answer may have been lost";
    EXPECT_GT(again.giftPack->GetPrimitiveInt("GO"), 0);
    EXPECT_EQ(client.known.Currency.Get("GO"), gold);
    EXPECT_EQ(client.ErrorOf(CampaignStageBeginRequest{.playerStage = 102}), 0);
    EXPECT_EQ(client.Ask(CampaignStageCompletedRequest{.result = BattleResult::WIN}).newStage, 103);
}

TEST_F(GameServerTest, ANewLevelBringsGemsOnceAndSaysSo) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    const int gems = client.known.Currency.Get("GE");
    GiftPack reward;
    reward.IncAccountExp(200);
    client.Change([&](StoredPlayer& player) { player.Grant(reward); });
    EXPECT_EQ(client.Ask(HelloRequest{}).Header.Error, 0);
    EXPECT_EQ(client.known.Statistic.Get("level"), 3);
    EXPECT_EQ(client.known.Currency.Get("GE"), gems + 100);
    ASSERT_EQ(client.known.ServerRewards.Count(), 1);
    const GiftPack& celebration = *client.known.ServerRewards[0];
    EXPECT_EQ(celebration.source, GiftSource::ACCOUNT_LEVEL_UP);
    EXPECT_EQ(celebration.tag, 1);
    EXPECT_EQ(celebration.PrimitiveInts.Get("GE"), 100);

    reward.PrimitiveInts = {{"exp", 1}};
    client.Change([&](StoredPlayer& player) { player.Grant(reward); });
    EXPECT_EQ(client.Ask(HelloRequest{}).Header.Error, 0);
    EXPECT_EQ(client.known.Currency.Get("GE"), gems + 100);
    EXPECT_EQ(client.known.ServerRewards.Count(), 1);
}

TEST_F(GameServerTest, TheLastStageIsWonOnce) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    const auto& stages = *GameConfigManager::configCampaignChapter;
    const int last = stages.GetLastCampaign()->id;
    client.Change([&](StoredPlayer& player) { player.statistics["stage"] = last; });
    ASSERT_EQ(client.ErrorOf(CampaignStageBeginRequest{.playerStage = last}), 0);
    const auto won = client.Ask(CampaignStageCompletedRequest{.result = BattleResult::WIN});
    EXPECT_TRUE(won.giftPack->Items.Contains("HERO_SCROLL_SPECIAL")) << "as the stage's dialog has promised";
    const int behind = won.newStage;
    EXPECT_TRUE(stages.IsFinishedAllChapter(behind));
    EXPECT_EQ(client.ErrorOf(CampaignStageBeginRequest{.playerStage = behind}), Error::FINAL_STAGE_ALREADY);
}

TEST_F(GameServerTest, APlayerAtARemovedStageContinuesAtTheNext) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    client.Change([](StoredPlayer& player) {
        player.statistics["stage"] = 199;
        player.lastUpdateMinute = 0;  // as after a start of the server with new tables
    });
    EXPECT_EQ(client.ErrorOf(CampaignStageBeginRequest{.playerStage = 201}), 0);
}

TEST_F(GameServerTest, QuestionsWriteNothing) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    const auto written = [&] { return Data().Run("SELECT total_changes()"); };
    const auto before = written();
    EXPECT_EQ(client.ErrorOf(HelloRequest{}), 0);
    EXPECT_EQ(client.ErrorOf(GetLeaderboardCacheRequest{}), 0);
    EXPECT_EQ(written(), before);
}

TEST_F(GameServerTest, RefusesWhatItMustAndThenNothingHasChanged) {
    TestClient client(*this), other(*this, "another device");
    client.ticket = other.ticket;
    EXPECT_EQ(client.Connect(), Error::AUTHENTICATE_SEASON_TICKET_INVALID);
    EXPECT_EQ(client.ErrorOf(HelloRequest{}), Error::AUTHENTICATE_SEASON_TICKET_INVALID)
        << "before the login";

    ASSERT_EQ(other.Connect(), 0);
    EXPECT_EQ(other.ErrorOf(TestRequest{.msg = "?"}), Error::COMMON_ERROR) << "an unknown command";
    Text durin = other.Hero("hero_Durin");
    auto before = other.known.JsonEntities;
    for (auto [heroes, error] : std::vector<std::pair<Map<int, Text>, int>>{
             {{{0, durin}, {1, durin}}, Error::FORMATION_HERO_DUPLICATE},
             {{{0, durin}, {1, "of somebody else"}}, Error::FORMATION_HERO_NOT_FOUND}})
        EXPECT_EQ(other.ErrorOf(SetupFormationRequest{.gameMode = GameMode::CAMPAIGN, .heroes = heroes}),
                  error);
    EXPECT_EQ(other.ErrorOf(CampaignStageBeginRequest{.playerStage = 205}), Error::CAMPAIGN_STAGE_INVALID);
    EXPECT_EQ(other.known.JsonEntities, before);
}

TEST_F(GameServerTest, SavedTeamsKeepTheirNamesAndLeaveOthersAlone) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    const Text durin = client.Hero("hero_Durin"), kha = client.Hero("hero_Kha");
    const StoredPlayer& kept = *backend->Game().Players().Find(client.id);
    const auto campaign = [&] { return kept.Section<CampaignFormation>(); };
    EXPECT_EQ(campaign().l.Count(), 2) << "nobody begins with an empty board";

    const auto save = [&](Text name) {
        EXPECT_EQ(client.ErrorOf(SetupFormationRequest{.gameMode = GameMode::NONE,
                                                       .heroes = {{3, kha}},
                                                       .idxSubFormation = 4,
                                                       .formationName = name}),
                  0);
        return kept.Section<SubFormation>(SyncEntityName::SUB_FORMATION_5).name;
    };
    EXPECT_EQ(save("Vanguard"), "Vanguard");
    EXPECT_EQ(save(""), "Vanguard");
    EXPECT_TRUE(save(nullptr).IsNull());

    const auto before = campaign().l;
    EXPECT_EQ(client.ErrorOf(SetupTeamCampaignFormationRequest{
                  .heroes = {{0, durin}}, .team = 1, .teamHeroes = {{0, {{0, kha}}}, {1, {{0, durin}}}}}),
              0);
    EXPECT_EQ(campaign().l, before);
    EXPECT_EQ(campaign().lt.Count(), 2);
}

TEST_F(GameServerTest, ADamagedSectionBeginsAnew) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    Text quests;
    client.Change([&](StoredPlayer& player) {
        quests = std::exchange(player.sections[SyncEntityName::DAILY_QUEST], "{damaged");
        player.sections[SyncEntityName::FAST_REWARD] = "{damaged";
    });
    Restart();
    TestClient again(*this);
    ASSERT_EQ(again.Connect(), 0);
    again.Change([&](StoredPlayer& player) {
        EXPECT_EQ(player.sections[SyncEntityName::DAILY_QUEST], quests) << "not only tomorrow";
        EXPECT_TRUE(std::ranges::count(player.notes, "{damaged", [](const auto& note) {
            return note.second;
        })) << "for whoever can mend it";
    });
    EXPECT_EQ(again.ErrorOf(ClaimFastRewardRequest{.DailyIndex = 0, .SpendGem = 0}), 0);
}

TEST_F(GameServerTest, AFastRewardIsFreeOnceADay) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    const StoredPlayer& kept = *backend->Game().Players().Find(client.id);
    const int gold = kept.currencies.Get("GO");
    EXPECT_EQ(client.ErrorOf(ClaimFastRewardRequest{.DailyIndex = 0, .SpendGem = 0}), 0);
    EXPECT_GT(kept.currencies.Get("GO"), gold);
    const auto after = kept.currencies;
    EXPECT_NE(client.ErrorOf(ClaimFastRewardRequest{.DailyIndex = 0, .SpendGem = 0}), 0) << "once more";
    EXPECT_NE(client.ErrorOf(ClaimFastRewardRequest{.DailyIndex = 1, .SpendGem = 0}), 0)
        << "at another price";
    EXPECT_EQ(kept.currencies, after);
}

TEST_F(GameServerTest, ALoginThatCanNotBeKeptIsAnswered) {
    TestClient client(*this);
    FillDisk();
    EXPECT_EQ(client.Connect(), Error::COMMON_ERROR);
    EmptyDisk();
    EXPECT_EQ(client.Connect(), 0);
    EXPECT_EQ(client.known.Statistic.Get("stage"), 101);
}

TEST_F(GameServerTest, AFullDiskDoesNotFillTheLog) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    FillDisk();
    int errors = 0;
    const LogWatcher log(
        [&](LogLevel, std::string_view text) { errors += text.find("the disk is full") != text.npos; });
    Clock::SetUtcNow(Clock::UtcNow().AddDays(1));
    for (int minute = 0; minute < 8; ++minute) {
        Clock::SetUtcNow(Clock::UtcNow().AddSeconds(60));
        backend->Update();
    }
    EXPECT_EQ(errors, 4) << "the 1st, 2nd, 4th and 8th time";
}

bool isStepFailing = false;
int daysBegun = 0;
const PeriodicUpdate dailyStep("daily step of a test", DayOf, [](StoredPlayer&) {
    if (isStepFailing) throw std::runtime_error("the step fails");
    ++daysBegun;
});

TEST_F(GameServerTest, ADailyStepThatFailsRunsAgain) {
    allowedErrors.push_back("the step fails");
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    const int before = daysBegun;
    Clock::SetUtcNow(Clock::UtcNow().AddDays(1));
    for (const bool isFailing : {true, false, false}) {
        isStepFailing = isFailing;
        Clock::SetUtcNow(Clock::UtcNow().AddSeconds(60));
        EXPECT_EQ(client.ErrorOf(HelloRequest{}), 0);
        EXPECT_EQ(daysBegun, before + !isFailing);
    }
}

TEST_F(GameServerTest, ADayBeginsAsSoonAsAnotherProgramHasLeftTheDatabase) {
    allowedErrors.push_back("database is locked");
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    Data().Run("PRAGMA busy_timeout = 0");
    sqlite3* other = nullptr;
    sqlite3_open(Data().File().c_str(), &other);
    sqlite3_exec(other, "BEGIN IMMEDIATE", nullptr, nullptr, nullptr);
    const int before = daysBegun;
    Clock::SetUtcNow(Clock::UtcNow().AddDays(1));
    EXPECT_EQ(client.ErrorOf(HelloRequest{}), Error::COMMON_ERROR);
    sqlite3_close(other);
    EXPECT_EQ(client.ErrorOf(HelloRequest{}), 0);
    EXPECT_EQ(daysBegun, before + 1) << "in the same minute";
}

TEST_F(GameServerTest, ASecondDeviceEndsTheFirstOnesSession) {
    TestClient first(*this);
    ASSERT_EQ(first.Connect(), 0);
    TestClient second(*this);
    ASSERT_EQ(second.Connect(), 0);
    ASSERT_TRUE(first.Until([&] { return first.hasEnded; }));
    KickReason why;
    FrameReader(first.lastWords).GetBody(TypeOf<KickReason>::value, &why);
    EXPECT_EQ(why.reason, KickReason::REASON_ALREADY_LOGIN);
    EXPECT_EQ(second.ErrorOf(HelloRequest{}), 0);
}

TEST_F(GameServerTest, ABattleBelongsToTheDeviceOnWhichItBegan) {
    TestClient one(*this), other(*this);
    const CampaignStageCompletedRequest won{.result = BattleResult::WIN};
    for (auto* client : {&one, &other}) {
        ASSERT_EQ(client->Connect(), 0);
        EXPECT_EQ(client->ErrorOf(CampaignStageBeginRequest{.playerStage = 101}), 0);
    }
    ASSERT_EQ(one.Connect(), 0);
    EXPECT_EQ(one.ErrorOf(won), Error::CAMPAIGN_END_INVALID);
    ASSERT_EQ(other.Connect(), 0);
    EXPECT_EQ(other.Ask(won).newStage, 102);
}

}  // namespace talvenor::backend
