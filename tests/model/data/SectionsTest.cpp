#include <gtest/gtest.h>

#include "engine/describe/Json.h"
#include "engine/time/Clock.h"
#include "model/battle/BattleLogs.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/GameMode.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/data/PFData.h"
#include "model/events/ItemEvents.h"
#include "model/events/LoginRewards.h"
#include "model/heroes/SavedTeams.h"
#include "model/items/EquippedGears.h"
#include "model/items/GiftPack.h"
#include "model/modes/Castle.h"
#include "model/modes/CastleLordInfo.h"
#include "model/shop/ShopPacks.h"

namespace talvenor {
namespace {

using Log = KeyBattleLog::Log;

Log Battle(int id) { return std::make_shared<PFBattleLogInfo>(PFBattleLogInfo{.battleId = id}); }

TEST(Equipment, KnowsWhoWearsWhat) {
    auto worn = *FromJson<KeyEquippedGear>(
        R"({"0":{"kha":["blade",null,"",null],"vy":[null,"hat",null,null,"aegis"]},
            "1":{"AEGIS":[null,"vy",null,"kha","vy"]}})");
    EXPECT_EQ(worn.FindOwnerHero("hat"), "vy");
    EXPECT_FALSE(worn.IsEquipped(nullptr)) << "a free slot is no gear";
    EXPECT_FALSE(worn.IsEquipped("")) << "nor is an empty one";
    EXPECT_TRUE(worn.FindOwnerHero("boots").IsNull());
    EXPECT_EQ(worn.GetALLEquippedGears("vy"), (std::unordered_set<Text>{"blade"}));
    EXPECT_EQ(worn.GetALLEquippedGears().size(), 3u);

    EXPECT_EQ(worn.GetSlotEquipedArtifactByHero("CROWN", "vy"), -1);
    EXPECT_EQ(worn.GetSlotEquipedArtifactByHero("AEGIS", "midu"), -2);
    EXPECT_EQ(worn.GetSlotEquipedArtifactByHero("AEGIS", "kha"), 3);
    EXPECT_EQ(worn.GetAllEquipHeroByArtifactItemId("AEGIS"), (std::vector<Text>{"vy", "kha"}));
    EXPECT_TRUE(worn.FindOwnerArtfactSlot("AEGIS", 7).IsNull());
    EXPECT_TRUE(worn.FindOwnerArtfactSlot("CROWN", 0).IsNull());

    EXPECT_TRUE(worn.GetEquippedGearsOfHero("kha")->Get(EquippedGears::INDEX_ARTIFACT).IsNull());
    EXPECT_EQ(ToJson(*worn.GetEquippedGearsOfHero("kha")), R"(["blade",null,"",null,null])")
        << "old data grow to five slots";
    worn.SetEquippedGearsOfHero("kha", nullptr);
    EXPECT_FALSE(worn.GetEquippedGearsOfHero("kha"));
}

TEST(SavedFormations, NeedTheirDefenders) {
    const auto saved =
        *FromJson<KeyFormation>(R"({"100":{"l":{"0":"kha"}},"102":{"l":{"0":"vy"},"d":{"3":""}},
        "103":{"d":[null,{"1":"kha"}]},"112":{"n":"Boss"}})");
    const struct {
        const char* hero;
        GameMode mode;
        bool isIn;
    } cases[] = {{"kha", GameMode::CAMPAIGN, true},   {"kha", GameMode::TOWER, false},
                 {"vy", GameMode::ARENA, false},      {"", GameMode::ARENA, false},
                 {"kha", GameMode::TOURNAMENT, true}, {"kha", GameMode::GRAND_TOURNAMENT, false},
                 {"kha", GameMode::WORLD_BOSS, false}};
    for (const auto& c : cases)
        EXPECT_EQ(saved.IsHeroInFormation(c.hero, c.mode), c.isIn) << c.hero << " " << ToString(c.mode);
    EXPECT_EQ(saved.GetSubFormationByIndex(2)->name, "Boss");
    EXPECT_FALSE(saved.GetSubFormationByIndex(10));
    EXPECT_EQ(KeyFormation::GetNameEntityByIndex(9), 119);
    EXPECT_EQ(KeyFormation::GetNameEntityByIndex(-1), -1);
}

TEST(BattleLogs, KeepTheLastTen) {
    KeyBattleLog logs;
    for (int id = 1; id <= 11; ++id) logs.InsertCampaignLog(Battle(id));
    EXPECT_EQ(logs.camp->battleLog.size(), 10u);
    EXPECT_EQ(logs.camp->battleLog[0]->battleId, 11);
    EXPECT_FALSE(logs.FindBattleLogById(GameMode::CAMPAIGN, 1));
    EXPECT_TRUE(logs.FindBattleLogById(GameMode::CAMPAIGN, 2));

    EXPECT_FALSE(logs.InsertTournamentLog({Battle(1), Battle(2)}));
    EXPECT_TRUE(logs.tournament->teamBattleLog.IsNull());
    EXPECT_TRUE(logs.InsertTournamentLog({Battle(1), Battle(2), Battle(3), Battle(4)}));
    EXPECT_EQ(logs.tournament->teamBattleLog[0].size(), 3u);
    EXPECT_FALSE(logs.FindBattleLogById(GameMode::TOURNAMENT, 2)) << "it belongs to a match";
    for (int match = 0; match < 11; ++match)
        logs.InsertCastleLordLog({Battle(match), Battle(2), Battle(3)}, match ? 5 : 6);
    EXPECT_EQ(logs.castleLord->teamBattleLog.Get(5).size(), 10u);
    EXPECT_EQ(logs.castleLord->teamBattleLog.Get(6).size(), 1u);

    auto best = FromJson<PFBattleLogInfo>(R"({"x":[null,{"i":1,"m":5},{"i":2,"m":9},{"i":3,"m":9}]})");
    EXPECT_EQ(best->GetPlayerHeroDealHighestDamage()->heroId, 2) << "the first of equals";
}

TEST(CastleLords, RememberInjuries) {
    CastleLordInfo castles;
    const auto hero = [](int id, float hp, HeroStatus status) {
        return std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = id, .hpPercent = hp, .status = status});
    };
    castles.dictInjuredHeroes = {{3, 0.4f}};
    castles.UpdateInjuredHeroes({{0,
                                  {{0, hero(1, 0.7f, HeroStatus::DIED)},
                                   {1, hero(2, 0.5f, HeroStatus::ALIVE)},
                                   {2, hero(3, 1, HeroStatus::ALIVE)},
                                   {3, nullptr}}}});
    EXPECT_EQ(castles.dictInjuredHeroes, (Map<int, float>{{3, 0.4f}, {1, 0}, {2, 0.5f}}));

    Clock::SetUtcNow(DateTime::FromUnixSeconds(5000));
    EXPECT_EQ(castles.GetLastTimeCollectFame(4), 5000);
    castles.SetLastTimeCollectResource(4, 70);
    EXPECT_EQ(castles.GetLastTimeCollectFame(4), 0);
    Clock::SetUtcNow({});

    KeyCastleLord section;
    section.castleLordInfo->timedPerks = {
        std::make_shared<CastleLordPerk>(CastleLordPerk{"free", 1, 3, 0}), nullptr,
        std::make_shared<CastleLordPerk>(CastleLordPerk{"spent", 1, 0, 2}),
        std::make_shared<CastleLordPerk>(CastleLordPerk{"installed", 1, 1, 2})};
    EXPECT_EQ(section.GetListAvailableTimePerks().size(), 1u);
    ASSERT_EQ(section.GetListTimedPerksEquippedInThisCastle(2).size(), 1u);
    EXPECT_EQ(section.GetListTimedPerksEquippedInThisCastle(2)[0]->instanceId, "installed");
}

TEST(ShopSection, KnowsTheLastPurchase) {
    KeyShop shop;
    EXPECT_EQ(shop.GetLastTimePurchase(), DateTime());
    shop.investmentPack2->LastPurchase = DateTime::Of(2024, 9, 1);
    shop.weeklyOffer->LastPurchase = DateTime::Of(2024, 5, 1);
    shop.gemShop = nullptr;
    EXPECT_EQ(shop.GetLastTimePurchase(), DateTime::Of(2024, 5, 1));
    shop.subscriptionPack->LastPurchased = DateTime::Of(2024, 6, 1);
    EXPECT_EQ(shop.GetLastTimePurchase(), DateTime::Of(2024, 6, 1));
}

/// Two events that run and one that is concluded, whatever the shipped calendar says.
struct RunningEvents : testing::Test {
    RunningEvents() {
        GameConfigManager::LoadAll();
        GameConfigManager::configEvent->LoadFromJson(
            R"([{"id":1,"eventType":"Halloween","activeAt":"2024-05-01 00:00:00",
                 "concludedAt":"2024-06-01 00:00:00","expiredAt":"2024-06-08 00:00:00","active":true},
                {"id":2,"eventType":"FortuneWheel","activeAt":"2024-05-01 00:00:00",
                 "concludedAt":"2024-06-01 00:00:00","expiredAt":"2024-06-08 00:00:00","active":true},
                {"id":3,"eventType":"Treasure_Hunter","activeAt":"2024-04-01 00:00:00",
                 "concludedAt":"2024-05-01 00:00:00","expiredAt":"2024-06-08 00:00:00","active":true}])");
        Clock::SetUtcNow(DateTime::Of(2024, 5, 10));
    }
    ~RunningEvents() override {
        GameConfigManager::configEvent->Clear();
        GameConfigManager::configEvent->LoadFromAssetPath("Configs/Share/ConfigEvent");
        Clock::SetUtcNow({});
    }
    KeyEvent events;
};

TEST_F(RunningEvents, AddTheirItems) {
    events.halloween->CumTimeItemEventAFK = 60;
    GiftPack pack;
    events.AddItemEventToGiftpack(pack, 3);
    EXPECT_EQ(pack.Items, (List<Text>{"PUMPKIN", "FORTUNE_WHEEL_TICKET"}));
    EXPECT_EQ(pack.ItemQuantities, (List<int>{3, 3}));
    GiftPack ofBosses;
    events.AddItemEventToGiftpack(ofBosses, 3, EventItemCanCollectable::CLAN_BOSS);
    EXPECT_EQ(ofBosses.Items, (List<Text>{"PUMPKIN"}));
    ASSERT_EQ(events.GetItemEventCumulativeTime().size(), 2u);
    EXPECT_EQ(events.GetItemEventCumulativeTime()[0].time, 60);

    using enum EventItemCanCollectable;
    EXPECT_TRUE(events.HasEventItemCollectableFrom(AFK | DAILY_QUEST));
    EXPECT_TRUE(events.HasEventItemCollectableFrom(CLAN_BOSS));
    EXPECT_FALSE(events.HasEventItemCollectableFrom(LUNAR_BOSS_HUNT));
    events.halloween = nullptr;
    events.fortuneWheel = nullptr;
    EXPECT_TRUE(events.HasEventItemCollectableFrom(AFK)) << "the treasure hunter's, to the very end";
}

TEST(LoginCalendars, EndWithTheirLastDay) {
    KeyReward rewards;
    ConfigEventLoginRecord women{.eventLoginType = "WOMEN_DAY",
                                 .enable = true,
                                 .ActiveAt = DateTime::Of(2020, 1, 1),
                                 .ExpiredAt = DateTime::Of(9000, 1, 1),
                                 .Rewards = DayRewards(R"({"0":{"GE":1},"1":{"GE":2},"2":{"GE":3}})")};
    rewards.LoginWomenDay->CurrentDayIndex = 1;
    EXPECT_TRUE(rewards.HasClaimableLoginReward(women));
    rewards.LoginWomenDay->CurrentDayIndex = 2;
    EXPECT_FALSE(rewards.HasClaimableLoginReward(women));
    EXPECT_EQ(rewards.GetLoginModelByType(static_cast<EventLoginType>(-1)), nullptr);
    EXPECT_EQ(rewards.GetLoginModelByType(EventLoginType::CHRISTMAS), rewards.LoginChristmas.get());
}

}  // namespace
}  // namespace talvenor
