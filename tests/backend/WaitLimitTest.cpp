#include "SendMail.h"
#include "TestClient.h"
#include "engine/time/Clock.h"
#include "foundation/UtcTime.h"
#include "model/events/LoginRewards.h"
#include "model/events/RiseOfEmpire.h"
#include "model/heroes/HeroRating.h"
#include "model/heroes/ShopResonate.h"
#include "model/heroes/TrialHeroes.h"
#include "model/modes/BountyHunter.h"
#include "model/modes/BountyQuest.h"
#include "model/modes/IdleTime.h"
#include "model/pvp/PvpRewards.h"
#include "model/shop/ShopOffers.h"
#include "model/shop/ShopPacks.h"
#include "model/shop/ShopSummon.h"
#include "model/social/ClanActivity.h"
#include "model/social/FriendExplore.h"
#include "model/social/GiftMails.h"

namespace talvenor::backend {

using WaitsTest = BackendTest;

TEST_F(WaitsTest, AClockThatWasAheadMakesNobodyWaitLongerThanUsual) {
    Clock::SetUtcNow(DateTime::Of(2030, 5, 6, 12));
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    const DateTime before = UtcTime::Now(), late = before.AddDays(31);
    client.Change([&](StoredPlayer& player) {
        player.SetSection(ShopResonate{
            .slotData = {std::make_shared<PFShopSlotResonate>(PFShopSlotResonate{.nextReset = late})}});
        player.SetSection(RateHero{{std::make_shared<RateHeroCache>(
            RateHeroCache{.heroId = 1, .canReviewAt = late, .canScoreAt = before})}});
        player.Edit<ClanActivity>([&](auto& activity) { activity.nextCanJoinClan = late; });
        player.Edit<ComebackLoginReward>([&](auto& login) { login.canClaimAt = late; });
        player.SetSection(TournamentReward{.lastTimeCumulativeGladiatorCoin = late});
        player.Edit<AutoWeeklyEvent>([&](auto& event) { event.startDate = late; });
        player.SetSection(ShopDesireSummon{.expiredAt = late});
        player.SetSection(ShopLoginOffer{.showAt = late, .expiredAt = late.AddDays(3)});
        player.SetSection(MonthlyCardRewards{{std::make_shared<MonthlyCardReward>(
            MonthlyCardReward{.Id = 1, .ExpiredAt = late.AddDays(31), .LastClaimedAt = late})}});
        player.Edit<BountyHunter>([&](auto& bounty) {
            BountyQuest& quest = *bounty.normalQuests[0];
            quest.dispatch = 1;
            quest.startDate = quest.claimAt = late;  // a beginner's quest takes no time
        });
        player.Edit<FriendExplore>([&](auto& explore) {
            explore.bossChallengeInfo = {std::make_shared<BossChallenge>(BossChallenge{.expiredAt = late})};
        });
        SendMail(player, GiftPack{.Name = "x"});
        player.Edit<UndefinedMails>([&](auto& box) { box.Mails.back()->PurchaseDate = late; });
    });
    const auto expires = [&] {
        DateTime at;
        client.Change(
            [&](StoredPlayer& player) { at = *player.Section<UndefinedMails>().Mails.back()->Expiration; });
        return at;
    };
    const DateTime expired = expires();
    Clock::SetUtcNow(before.AddDays(1));
    backend->Update();
    client.Change([&](StoredPlayer& player) {
        const DateTime now = UtcTime::Now(), tomorrow = UtcTime::Tomorrow();
        EXPECT_EQ(player.Section<ShopResonate>().slotData[0]->nextReset, now.AddDays(1));
        EXPECT_EQ(player.Section<RateHero>().rateCache[0]->canReviewAt, tomorrow);
        EXPECT_EQ(player.Section<RateHero>().rateCache[0]->canScoreAt, before) << "it is over";
        EXPECT_EQ(player.Section<ClanActivity>().nextCanJoinClan, now.AddSeconds(ClanActivity::kRest));
        EXPECT_EQ(player.Section<ComebackLoginReward>().canClaimAt, tomorrow);
        EXPECT_EQ(player.Section<TournamentReward>().lastTimeCumulativeGladiatorCoin, now);
        EXPECT_EQ(player.Section<BountyHunter>().normalQuests[0]->claimAt, now);
        EXPECT_LE(player.Section<AutoWeeklyEvent>().startDate, now);
        EXPECT_EQ(player.Section<ShopDesireSummon>().expiredAt, UtcTime::NextMonth());
        EXPECT_EQ(player.Section<ShopLoginOffer>().showAt, now);
        EXPECT_EQ(player.Section<FriendExplore>().bossChallengeInfo[0]->expiredAt, now.AddDays(1));
        EXPECT_EQ(player.Section<MonthlyCardRewards>().BoughtCards[0]->ExpiredAt, now.AddDays(31));
    });
    ASSERT_EQ(client.Connect(), 0);
    EXPECT_GE(expires(), expired) << "a gift from then loses no time with each start";
}

/// The device's battery was empty, and its clock is corrected while he plays.
TEST_F(WaitsTest, AClockThatWasBehindTakesNothingAway) {
    const DateTime now = DateTime::Of(2030, 5, 16, 12);
    Clock::SetUtcNow(now);
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    client.Change([&](StoredPlayer& player) {
        player.SetSection(RiseOfEmpire{.expireAt = now.AddDays(9)});
        player.SetSection(
            TrialHeroOwned{{std::make_shared<TrialHeroInfo>(TrialHeroInfo{.endAt = now.AddDays(3)})}});
    });
    for (const DateTime then : {DateTime::Of(1970, 1, 1), now}) {
        Clock::SetUtcNow(then);
        EXPECT_EQ(client.ErrorOf(HelloRequest{}), 0);
    }
    client.Change([&](StoredPlayer& player) {
        EXPECT_EQ(player.Section<BootCampInfo>().expiredBootCampAt.Date(),
                  now.AddDays(BootCampInfo::kDays).Date());
        EXPECT_EQ(player.Section<RiseOfEmpire>().expireAt, now.AddDays(9));
        ASSERT_FALSE(player.Section<TrialHeroOwned>().listOwnedTrialHeroes.empty());
        EXPECT_EQ(player.Section<TrialHeroOwned>().listOwnedTrialHeroes[0]->endAt, now.AddDays(3));
    });
}

}  // namespace talvenor::backend
