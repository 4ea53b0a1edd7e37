#include <gtest/gtest.h>

#include <algorithm>

#include "engine/time/Clock.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigInvestmentPack.h"
#include "model/config/ConfigQuest.h"
#include "model/config/ConfigRiseOfEmpire.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/heroes/HeroRating.h"
#include "model/shop/InvestmentKind.h"
#include "model/shop/PackageInfo.h"
#include "support/EngineTest.h"

namespace talvenor {
namespace {

using Entity = SyncEntityName;

struct AtNoon : EngineTest {
    AtNoon() { Clock::SetUtcNow(DateTime::Of(2024, 5, 10, 12)); }
    ~AtNoon() override { Clock::SetUtcNow({}); }
};

/// A player who has just begun.
struct Checks : AtNoon {
    std::shared_ptr<ClientDataPlayer> player = std::make_shared<ClientDataPlayer>("me");
    MyPFData& data = player->Data;

    Checks() { GameConfigManager::LoadAll(); }
    void Push(int entity, const char* json) { player->Sync({.JsonEntities = {{entity, json}}}); }
};

TEST_F(Checks, AnswerFromOneRecordEach) {
    using Check = bool (MyPFData::*)() const;
    const struct {
        int entity;
        const char* json;
        Check check;
        bool answer;
    } cases[] = {
        {Entity::NEWCOMER_LOGIN_REWARD, "{}", &MyPFData::HasClaimableNewComerLoginReward, true},
        {Entity::NEWCOMER_LOGIN_REWARD, R"({"ClaimedNewComerReward":[1]})",
         &MyPFData::HasClaimableNewComerLoginReward, false},
        {Entity::NEWCOMER_LOGIN_REWARD, R"({"ClaimedNewComerReward":[1,2,3,4,5,6,7,8,9,10]})",
         &MyPFData::IsFinishNewComerLoginReward, true},
        {Entity::DAILY_LOGIN_REWARD, R"({"CanClaimAt":"2024-05-10T11:59:59Z"})",
         &MyPFData::HasClaimableDailyLoginReward, true},
        {Entity::DAILY_LOGIN_REWARD, R"({"CanClaimAt":"2024-05-10T12:00:00Z"})",
         &MyPFData::HasClaimableDailyLoginReward, false},
        {Entity::BOOT_CAMP_INFO, R"({"1":"2024-05-10T12:00:01Z"})", &MyPFData::HasBootCamp, true},
        {Entity::BOOT_CAMP_INFO, R"({"1":"2024-05-10T12:00:00Z"})", &MyPFData::HasBootCamp, false},
        {Entity::FAST_REWARD, "{}", &MyPFData::HasFreeFastReward, true},
        {Entity::FAST_REWARD, R"({"CurrentIndex":1})", &MyPFData::HasFreeFastReward, false},
        {Entity::FAST_REWARD, R"({"CurrentIndex":1,"MaxDailyClaim":1})", &MyPFData::HasFreeFastReward, true},
        {Entity::SHOP_BEGINNER_PACK, "{}", &MyPFData::HasBuyableBeginnerPack, true},
        {Entity::SHOP_DAILY_OFFER, "{}", &MyPFData::HasFreeDailyOffer, true},
        {Entity::SHOP_DAILY_OFFER, R"({"boughtProduct":{"6":99}})", &MyPFData::HasFreeDailyOffer, false},
        {Entity::SHOP_WEEKLY_OFFER, "{}", &MyPFData::HasFreeSpecialDeals, true},
        {Entity::BIG_OFFER_FIRST_PURCHASE, R"({"activeAt":"2024-01-01T00:00:00Z"})",
         &MyPFData::HasClaimableFirstReward, true},
        {Entity::BIG_OFFER_GIFT_OF_SAINT,
         R"({"activeAt":"2024-01-01T00:00:00Z","claimAt":"2024-01-01T00:00:00Z"})",
         &MyPFData::HasClaimableGiftOfSaint, false},
        {Entity::BIG_OFFER_FORTUNE_GIFT, R"({"canActive":true})", &MyPFData::HasNotSeeFortuneGift, true},
        {Entity::BIG_OFFER_MIRACLE_GIFT, R"({"canActive":true,"seem":true})", &MyPFData::HasNotSeeMiracleGift,
         false},
        {Entity::FRIEND_LOAN_APPLICANTS, R"({"Slots":[{}]})", &MyPFData::HasNotifyInMercenaryTab, true},
        {Entity::FRIEND_RENT_MERCENARIES, R"({"Slots":[],"lastSeemNumOfMercenary":2})",
         &MyPFData::HasNotifyInMercenaryTab, true},
        {Entity::FRIEND_RENT_MERCENARIES, R"({"Slots":[{},{}],"lastSeemNumOfMercenary":3})",
         &MyPFData::HasNotifyInMercenaryTab, false},
        {Entity::FRIEND_REFERRAL, R"({"1":3,"2":{"0":true}})", &MyPFData::HasClaimableReferralReward, true},
        {Entity::FRIEND_REFERRAL, R"({"1":1,"2":{"0":true}})", &MyPFData::HasClaimableReferralReward, false},
        {Entity::FRIEND_EXPLORE,
         R"({"friendExploreQuest":[null,{"dispatched":1,"claimAt":"2024-05-10T11:00:00Z"}]})",
         &MyPFData::CanClaimAnyFriendQuest, true},
        {Entity::FRIEND_EXPLORE, R"({"friendExploreQuest":[{"claimAt":"2024-05-10T11:00:00Z"}]})",
         &MyPFData::CanClaimAnyFriendQuest, false},
        {Entity::FRIEND_EXPLORE, R"({"isNewBossApproach":true})", &MyPFData::HasNewBossFriendExplore, true},
        {Entity::BATTLE_PASS_HEROIC,
         R"({"version":1,"startAt":"2024-05-01T00:00:00Z","endAt":"2024-05-10T12:00:00Z"})",
         &MyPFData::HasHeroicPass, true},
        {Entity::BATTLE_PASS_HEROIC, R"({"startAt":"2024-05-01T00:00:00Z","endAt":"2024-06-01T00:00:00Z"})",
         &MyPFData::HasHeroicPass, false},
        {Entity::BATTLE_PASS_GLORIUS,
         R"({"version":1,"endAt":"2024-06-01T00:00:00Z","freeLevel":1,"paidLevel":1,"freeClaimed":[1]})",
         &MyPFData::HasClaimableGloriusPassReward, true},
        {Entity::BATTLE_PASS_GLORIUS,
         R"({"version":1,"endAt":"2024-06-01T00:00:00Z","freeLevel":1,"freeClaimed":[1]})",
         &MyPFData::HasClaimableGloriusPassReward, false},
        {Entity::BATTLE_PASS_GLORIUS,
         R"({"version":1,"endAt":"2024-06-01T00:00:00Z","freeLevel":1,"freeClaimed":[1],"isPaid":true})",
         &MyPFData::HasClaimableGloriusPassReward, true},
    };
    int number = 0;
    for (const auto& c : cases) {
        Push(c.entity, c.json);
        EXPECT_EQ((data.*c.check)(), c.answer) << "case " << number << ": " << c.json;
        Push(c.entity, "null");
        if (c.check != &MyPFData::HasFreeSpecialDeals) {  // this check also reads other records
            EXPECT_FALSE((data.*c.check)()) << "case " << number << " without its record";
        }
        Push(c.entity, "{}");
        ++number;
    }
}

TEST_F(Checks, AllOfAServerEarnWhatItsCrownsReach) {
    Push(Entity::EVENT_WORLD_BOSS, "null");
    EXPECT_FALSE(data.CanClaimServerReward(2'000'000'000));
    Push(Entity::EVENT_WORLD_BOSS, "{}");
    EXPECT_TRUE(data.CanClaimServerReward(2'000'000'000));
    EXPECT_FALSE(data.CanClaimServerReward(0));
}

TEST_F(Checks, PacksForBeginnersEndWithTheDay) {
    const DateTime created = data.KeyReward.CreatePlayerAt;
    const auto at = [&](int days, double seconds) {
        Clock::SetUtcNow(created.AddDays(days).AddSeconds(seconds));
    };
    at(14, 0);
    EXPECT_TRUE(data.HasBuyableBeginnerPack());
    EXPECT_TRUE(data.HasBuyableAdvancePack(0));
    at(14, 1);
    EXPECT_FALSE(data.HasBuyableBeginnerPack());
    at(28, 1);
    EXPECT_FALSE(data.HasBuyableAdvancePack(0));
    at(6, 0);
    EXPECT_FALSE(data.HasBuyableAdvancePack(0));
    EXPECT_FALSE(data.HasBuyableDailyOffer(14));
    EXPECT_TRUE(data.HasBuyableDailyOffer(15));
    EXPECT_TRUE(data.HasClaimableNewComerLoginReward()) << "days that were missed stay";
}

TEST_F(Checks, FreeTicketsGrowWithTheVipLevelAndComeAnewEachDay) {
    const std::string used = R"({"0":")" + UtcTime::Now().ToText() + R"(","1":2})";
    Push(Entity::ARENA_REWARD, used.c_str());
    Push(Entity::TOURNAMENT_REWARD, used.c_str());
    EXPECT_FALSE(data.HasFreeArenaTicket(-1)) << "a level without a row";
    EXPECT_FALSE(data.HasFreeTournamentTicket(-1));
    EXPECT_TRUE(data.HasFreeArenaTicket(15));
    for (const int days : {1, -2}) {  // the clock may have been ahead
        Clock::SetUtcNow(UtcTime::ToDay().AddDays(days));
        EXPECT_TRUE(data.HasFreeArenaTicket(-1));
        EXPECT_TRUE(data.HasFreeTournamentTicket(-1));
    }
}

TEST_F(Checks, TheBootCampOpensADayAtATime) {
    // The quest of stage 101: claimable once it is done, on the day of its line.
    int quest = 0;
    for (const auto* record : GameConfigManager::ConfigQuest->Records())
        if (!record->isDisable && record->StageRequire() <= 101) quest = record->id;
    const std::string line = R"({"q":[null,[)" + std::to_string(quest) + ",2000000000,0,0]]}";
    Push(Entity::BOOT_CAMP_2, line.c_str());
    EXPECT_FALSE(data.HasClaimableQuestBootCamp(101)) << "without a camp";
    Push(Entity::BOOT_CAMP_INFO, R"({"1":"2024-05-17T00:00:00Z"})");  // it began at midnight
    EXPECT_TRUE(data.IsActiveBootCamp(nullptr, 1));
    EXPECT_FALSE(data.HasClaimableQuestBootCamp(101));
    Clock::SetUtcNow(DateTime::Of(2024, 5, 11, 12));
    EXPECT_TRUE(data.HasClaimableQuestBootCamp(101));
    Clock::SetUtcNow(DateTime::Of(2024, 5, 18));
    EXPECT_FALSE(data.HasClaimableQuestBootCamp(101));
}

TEST_F(Checks, InvestmentsPayForFinishedChapters) {
    const auto& [first, second, third] = InvestmentKind::All();
    Push(Entity::SHOP_INVESTMENT_PACK_2, R"({"2":true})");
    player->Statistic.Stage = 2199;
    EXPECT_FALSE(second.HasClaimable(*player));
    player->Statistic.Stage = 2201;
    EXPECT_TRUE(second.HasClaimable(*player));
    EXPECT_TRUE(second.IsOffered(*player));
    EXPECT_FALSE(third.HasClaimable(*player));
    EXPECT_FALSE(first.HasClaimable(*player)) << "it was never bought";
    EXPECT_FALSE(first.IsOffered(*player)) << "nor is it on sale";
    Push(Entity::SHOP_INVESTMENT_PACK, R"({"2":true,"0":128})");
    EXPECT_TRUE(first.IsOffered(*player));
    Push(Entity::SHOP_INVESTMENT_PACK, R"({"2":true,"0":255})");
    EXPECT_FALSE(first.IsOffered(*player)) << "it has paid everything";
    for (int chapter = 1; chapter <= 30; ++chapter) {
        const auto pays = [&](const auto& pack) { return pack.IncludesReward({.requireChapter = chapter}); };
        EXPECT_EQ(std::ranges::count_if(InvestmentKind::All(), pays), 1) << "a table may name " << chapter;
    }
}

TEST_F(Checks, GrowthPacksFollowTheHero) {
    Push(
        Entity::HERO_GROWTH_EVENT,
        R"({"heroes":[{"hero":"hero_Vy","startAt":"2024-05-01T00:00:00Z","endAt":"2024-06-01T00:00:00Z"}]})");
    EXPECT_FALSE(data.HasClaimableHeroGrowthPack(*player)) << "the player has no such hero";
    auto vy = std::make_shared<ItemInstance>(ItemInstance{"vy", "hero_Vy", "Hero"});
    vy->SetInt("t", 3);
    player->Inventory.Set(vy);
    EXPECT_TRUE(data.HasClaimableHeroGrowthPack(*player));
    Push(Entity::SHOP_HERO_GROWTH_PACK, R"({"FreePackInfo":{"hero_Vy":1}})");
    EXPECT_FALSE(data.HasClaimableHeroGrowthPack(*player));
    vy->SetInt("d", 1);
    EXPECT_TRUE(data.HasClaimableHeroGrowthPack(*player));
}

TEST_F(Checks, GiftsGoToAndComeFromFriends) {
    const List<Text> friends{"a", "b"};
    EXPECT_TRUE(data.CanSendOrCanReceiveFriendGift(friends)) << "nobody got one";
    Push(Entity::FRIEND_REWARD, R"({"todaySent":["a","c"]})");
    EXPECT_TRUE(data.CanSendOrCanReceiveFriendGift(friends)) << "b has taken c's place";
    Push(Entity::FRIEND_REWARD, R"({"todaySent":["a","b"],"todayGiftsFromFriends":["c","a"]})");
    EXPECT_TRUE(data.CanSendOrCanReceiveFriendGift(friends));
    Push(Entity::FRIEND_REWARD,
         R"({"todaySent":["a","b"],"todayGiftsFromFriends":["c","a"],"todayReceived":["a"]})");
    EXPECT_FALSE(data.CanSendOrCanReceiveFriendGift(friends)) << "c is no friend any more";
    std::string full = R"("x")";
    for (int i = 0; i < 19; ++i) full += R"(,"x")";
    full = R"({"todaySent":["a","b"],"todayGiftsFromFriends":["a"],"todayReceived":[)" + full + "]}";
    Push(Entity::FRIEND_REWARD, full.c_str());
    EXPECT_FALSE(data.CanSendOrCanReceiveFriendGift(friends)) << "twenty are enough";
    std::string sent = R"("x0")";
    for (int i = 1; i < 30; ++i) sent += R"(,"x)" + std::to_string(i) + '"';
    Push(Entity::FRIEND_REWARD, (R"({"todaySent":[)" + sent + "]}").c_str());
    EXPECT_FALSE(data.CanSendOrCanReceiveFriendGift(friends)) << "thirty were sent to friends of before";
}

TEST_F(Checks, TheRiseOfEmpireAsksForOneHeroMore) {
    EXPECT_EQ(data.HasClaimableROEReward(99), -1);
    Push(Entity::RISE_OF_EMPIRE, R"({"dictLookup":{"0":true,"1":false,"2":false,"77":false}})");
    const int need = GameConfigManager::ConfigRiseOfEmpire->GetConfigById(1)->epicHeroesNeeded;
    EXPECT_EQ(data.HasClaimableROEReward(need), -1);
    EXPECT_EQ(data.HasClaimableROEReward(need + 1), 1);
}

TEST_F(Checks, RatingsWaitForTheirTime) {
    RateHero said;
    EXPECT_EQ(said.GetMyScoreForHero(2), 0);
    said.SetScoreHeroFlag(2, 5);
    said.SetReviewHeroFlag(2);
    EXPECT_EQ(said.GetMyScoreForHero(2), 5);
    EXPECT_TRUE(said.DidScoreHero(2) && said.DidReviewHero(2));
    EXPECT_FALSE(said.DidScoreHero(3));
    Clock::SetUtcNow(UtcTime::Tomorrow());
    EXPECT_FALSE(said.DidScoreHero(2) || said.DidReviewHero(2));
}

TEST_F(Checks, TheTournamentChestFillsByTheHour) {
    const auto coins = [&](const char* json, int points) {
        Push(Entity::TOURNAMENT_REWARD, json);
        return data.GetCumGladiatorCoin(Clock::UtcNow(), points);
    };
    EXPECT_EQ(coins(R"({"2":"2024-05-10T11:59:51Z",
                        "3":7})",
                    3600),
              7)
        << "nothing for nine seconds";
    EXPECT_EQ(coins(R"({"2":"2024-05-10T11:00:00Z",
                        "3":7})",
                    300),
              307);
    EXPECT_EQ(coins(R"({"2":"2024-05-10T11:59:40Z",
                        "3":9990})",
                    3600),
              10000);
    EXPECT_EQ(coins("{}", 247), 10000) << "a time that was never set";
    EXPECT_EQ(coins("null", 247), 0);
}

TEST_F(Checks, PacksForAnyHeroBecomeThoseOfOne) {
    const struct {
        const char *key, *hero, *own;
    } cases[] = {{"shard", "hero_Vy", "shard_Vy"},
                 {"GE", "hero_Vy", "GE"},
                 {"EMBLEM", "hero_Nobody", "EMBLEM"},
                 {"EMBLEM", "hero_Kha", "EMBLEM_BEAST"},
                 {"ENHANCE_STONE_T1", "hero_Kha", "ENHANCE_STONE_T1_K_W"},
                 {"UltimateGear", "hero_Kha", "UltimateGearKWChoiceChest"}};
    for (const auto& c : cases) EXPECT_EQ(MyPFData::UpdateKey(c.key, c.hero), c.own);

    List<PackageInfo> packs{PackageInfo{.r = {{"shard", 10}, {"GE", 5}, {"shard_Vy", 3}}}};
    MyPFData::UdpateHeroCustomReward(packs, "hero_Vy");
    EXPECT_EQ(packs[0].r.Get("shard_Vy"), 13);
    EXPECT_EQ(packs[0].r.size(), 2u);
}

}  // namespace
}  // namespace talvenor
