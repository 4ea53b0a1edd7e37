#include <algorithm>

#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigBattlePass.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/ConfigFastReward.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroGrowthPack.h"
#include "model/config/ConfigQuest.h"
#include "model/config/ConfigReferralReward.h"
#include "model/config/ConfigRiseOfEmpire.h"
#include "model/config/ConfigVip.h"
#include "model/config/ConfigWorldBossReward.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/KeyEvent.h"
#include "model/events/LoginRewards.h"
#include "model/events/RiseOfEmpire.h"
#include "model/events/WorldBoss.h"
#include "model/heroes/HeroRating.h"
#include "model/heroes/Mercenaries.h"
#include "model/modes/IdleTime.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"
#include "model/modes/QuestState.h"
#include "model/pvp/PvpRewards.h"
#include "model/rules/GameFormula.h"
#include "model/shop/BattlePass.h"
#include "model/shop/HeroGrowth.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/PackageInfo.h"
#include "model/shop/ShopOffers.h"
#include "model/shop/ShopPacks.h"
#include "model/social/FriendExplore.h"
#include "model/social/FriendRecords.h"

namespace talvenor {

using Tables = GameConfigManager;

// --- Logins and the boot camp

bool MyPFData::HasClaimableNewComerLoginReward() const {
    const auto& reward = KeyReward.NewComerLoginReward;
    return reward && std::ranges::any_of(Tables::ConfigNewComerLogin->Records(), [&](const auto* day) {
               return day->DaysLeft(KeyReward.CreatePlayerAt) == 0 && !reward->IsClaimed(day->id);
           });
}
bool MyPFData::IsFinishNewComerLoginReward() const {
    const auto& reward = KeyReward.NewComerLoginReward;
    return reward && reward->ClaimedNewComerReward.size() >= Tables::ConfigNewComerLogin->Records().size();
}
bool MyPFData::HasClaimableDailyLoginReward() const {
    const auto& reward = KeyReward.DailyLoginReward;
    return reward && UtcTime::Now() > reward->CanClaimAt &&
           std::ranges::any_of(Tables::ConfigDailyAndComebackLogin->DailyList,
                               [&](const auto* day) { return day->day == reward->CurrentDayIndex; });
}

bool MyPFData::HasBootCamp() const {
    const auto& camp = KeyActivity.bootCampInfo;
    return camp && UtcTime::Now() < camp->expiredBootCampAt;
}
bool MyPFData::IsActiveBootCamp(const QuestLineModel* /*line*/, int day) const {
    return KeyActivity.bootCampInfo && KeyActivity.bootCampInfo->IsOpen(day);
}
bool MyPFData::HasClaimableQuest(const QuestLineModel* line, int curStage) {
    return line && std::ranges::any_of(line->quests, [&](const auto& quest) {
               const auto* record = quest ? Tables::ConfigQuest->GetConfigById(quest->Id()) : nullptr;
               return record && StateOf(*quest, *record, curStage) == QuestState::Finished;
           });
}
bool MyPFData::HasClaimableQuestBootCamp(int curStage) const {
    const auto& all = KeyActivity;
    int day = 0;
    for (const auto& line : {all.bootcamp1, all.bootcamp2, all.bootcamp3, all.bootcamp4, all.bootcamp5})
        if (IsActiveBootCamp(line.get(), ++day) && HasClaimableQuest(line.get(), curStage)) return true;
    return false;
}

// --- Tickets and fast rewards

bool MyPFData::HasFreeFastReward() const {
    const auto& reward = KeyReward.FastReward;
    if (!reward) return false;
    const auto* next = Tables::ConfigFastReward->GetConfigById(reward->CurrentIndex);
    return (next && next->gemPrice == 0) || reward->CountClaim < reward->MaxDailyClaim;
}

bool MyPFData::HasFreeArenaTicket(int vipLevel) const {
    return KeyReward.ArenaReward && KeyReward.ArenaReward->HasFreeTicket(vipLevel);
}
bool MyPFData::HasFreeTournamentTicket(int vipLevel) const {
    return KeyReward.TournamentReward && KeyReward.TournamentReward->HasFreeTicket(vipLevel);
}

// --- Packs and offers

namespace {

using Packs = ConfigBeginnerAndAdvancePack;

bool HasPackLeft(const Packs::Packs& packs, const std::shared_ptr<ShopBeginnerPack>& bought,
                 bool isFree = false) {
    return bought && std::ranges::any_of(packs, [&](const auto& entry) {
               const auto* pack = entry.second;
               return (!isFree || pack->IsFree()) && bought->GetBoughtCount(pack->id) < pack->maxBuyCount;
           });
}

}  // namespace

bool MyPFData::HasBuyableBeginnerPack() const {
    return UtcTime::Now() <= KeyReward.CreatePlayerAt.AddDays(14) &&
           HasPackLeft(Packs::BEGINERS(), KeyShop.beginnerPack);
}
bool MyPFData::HasBuyableAdvancePack(int /*spendMoney*/) const {
    const DateTime now = UtcTime::Now(), created = KeyReward.CreatePlayerAt;
    return now >= created.AddDays(14) && now <= created.AddDays(28) && KeyShop.advancePack &&
           KeyShop.advancePack->showAdvancePack && HasPackLeft(Packs::ADVANCES(), KeyShop.advancePack);
}
bool MyPFData::HasBuyableDailyOffer(int spendMoney) const {
    return (spendMoney > 14 || UtcTime::Now() >= KeyReward.CreatePlayerAt.AddDays(7)) &&
           HasPackLeft(Packs::DAILY_OFFERS(), KeyShop.dailyOffer);
}
bool MyPFData::HasFreeDailyOffer() const {
    return HasPackLeft(Packs::DAILY_OFFERS(), KeyShop.dailyOffer, true);
}
bool MyPFData::HasFreeWeeklyOffer() const {
    return HasPackLeft(Packs::WEEKLY_OFFERS(), KeyShop.weeklyOffer, true);
}
bool MyPFData::HasFreeMonthlyOffer() const {
    return HasPackLeft(Packs::MONTHLY_OFFERS(), KeyShop.monthlyOffer, true);
}

// --- Hero growth

bool MyPFData::HasClaimableHeroGrowthPack(const ClientDataPlayer& player) const {
    const auto& event = KeyEventOffer.HeroGrowthEvent;
    return event && std::ranges::any_of(event->heroes, [&](const auto& config) {
               return config && HeroGrowth::HasClaimable(player, config->hero);
           });
}

// --- Big offers

namespace {

using BigOffer = std::shared_ptr<FirstPurchaseOffer>;
bool IsClaimable(const BigOffer& offer) { return offer && offer->IsActive() && !offer->IsClaimed(); }
bool IsNew(const BigOffer& offer) { return offer && offer->canActive && !offer->seem; }

}  // namespace

bool MyPFData::IsShowFirstPurchaseButton(const ClientDataPlayer& player) const {
    return player.Statistic.Stage >= 103 && KeyBigOffer.firstPurchase &&
           !KeyBigOffer.firstPurchase->IsClaimed();
}
bool MyPFData::HasClaimableFirstReward() const { return IsClaimable(KeyBigOffer.firstPurchase); }
bool MyPFData::HasClaimableGiftOfSaint() const { return IsClaimable(KeyBigOffer.giftOfSaint); }
bool MyPFData::HasClaimableMiracleGift() const { return IsClaimable(KeyBigOffer.miracleGift); }
bool MyPFData::HasClaimableFortuneGift() const { return IsClaimable(KeyBigOffer.fortuneGift); }
bool MyPFData::HasNotSeeGiftOfSaint() const { return IsNew(KeyBigOffer.giftOfSaint); }
bool MyPFData::HasNotSeeMiracleGift() const { return IsNew(KeyBigOffer.miracleGift); }
bool MyPFData::HasNotSeeFortuneGift() const { return IsNew(KeyBigOffer.fortuneGift); }

// --- Friends

bool MyPFData::CanSendOrCanReceiveFriendGift(const List<Text>& friendList) const {
    const auto& gifts = KeyFriend.friendReward;
    return gifts && std::ranges::any_of(friendList, [&](const Text& id) {
               return (gifts->todaySent.Count() < QEVGameConst::MAX_DAILY_SEND_FRIEND_GIFT &&
                       !gifts->todaySent.Contains(id)) ||
                      (gifts->todayReceived.Count() < QEVGameConst::MAX_DAILY_RECEIVE_FRIEND_GIFT &&
                       gifts->todayGiftsFromFriends.Contains(id) && !gifts->todayReceived.Contains(id));
           });
}
bool MyPFData::HasNotifyInMercenaryTab() const {
    const auto& rented = KeyFriend.rentMercenaries;
    if (!KeyFriend.loanApplicants || !rented) return false;
    if (!KeyFriend.loanApplicants->Slots.empty()) return true;
    const int count = rented->Slots.Count(), seen = rented->lastSeemNumOfMercenary;
    return count == 0 ? seen >= 1 : count > seen;
}
bool MyPFData::HasClaimableReferralReward() const {
    const auto& referral = KeyFriend.friendReferral;
    return referral && std::ranges::any_of(Tables::configReferralReward->Records(), [&](const auto* reward) {
               return reward->rewardId.starts_with("milestone") &&
                      reward->numInviteRequire <= referral->numInvited &&
                      !referral->dictClaimReward.Get(reward->id);
           });
}
bool MyPFData::CanClaimAnyFriendQuest() const {
    const auto& explore = KeyFriend.friendExplore;
    return explore && std::ranges::any_of(explore->friendExploreQuest,
                                          [](const auto& quest) { return quest && quest->IsBack(); });
}
bool MyPFData::HasNewBossFriendExplore() const {
    return KeyFriend.friendExplore && KeyFriend.friendExplore->isNewBossApproach;
}

// --- Battle passes

namespace {

bool Runs(const std::shared_ptr<BattlePass>& pass) { return pass && pass->IsRunning(); }
bool HasClaimable(const std::shared_ptr<BattlePass>& pass, int maxLevel) {
    if (!Runs(pass)) return false;
    for (int level = 1; level <= std::min(pass->TotalLevel(), maxLevel); ++level)
        if (pass->CanClaimFree(level) || pass->CanClaimPaid(level)) return true;
    return false;
}

}  // namespace

bool MyPFData::HasHeroicPass() const { return Runs(KeyBattlePass.heroic); }
bool MyPFData::HasCrusadePass() const { return Runs(KeyBattlePass.crusade); }
bool MyPFData::HasGloriusPass() const { return Runs(KeyBattlePass.glorius); }
bool MyPFData::HasClaimableHeroicPassReward() const {
    return HasClaimable(KeyBattlePass.heroic, ConfigBattlePass::HEROIC_MAX_LEVEL());
}
bool MyPFData::HasClaimableCrusadePassReward() const {
    return HasClaimable(KeyBattlePass.crusade, ConfigBattlePass::CRUSADE_MAX_LEVEL());
}
bool MyPFData::HasClaimableGloriusPassReward() const {
    return HasClaimable(KeyBattlePass.glorius, ConfigBattlePass::GLORIUS_MAX_LEVEL());
}

// --- Events

int MyPFData::HasClaimableROEReward(int numReference) const {
    if (KeyActivity.riseOfEmpire)
        for (const auto& [tier, isClaimed] : KeyActivity.riseOfEmpire->dictLookup)
            if (const auto* record = Tables::ConfigRiseOfEmpire->GetConfigById(tier);
                record && !isClaimed && record->epicHeroesNeeded < numReference)
                return tier;
    return -1;
}
bool MyPFData::CanClaimIndividualReward(const ClientDataPlayer& player) const {
    const ItemRef crown = player.Inventory.FirstOfItemId("ITEM_CROWN");
    const auto& event = KeyEvent->eventWorldBoss;
    return crown && crown->RemainingUses && event &&
           std::ranges::any_of(Tables::ConfigWorldBossIndividualReward->Records(), [&](const auto* reward) {
               return reward->requiredPoint <= *crown->RemainingUses &&
                      !event->lstIndividualReward.Contains(reward->id);
           });
}
bool MyPFData::CanClaimServerReward(int crowns) const {
    const auto& event = KeyEvent->eventWorldBoss;
    return event &&
           std::ranges::any_of(Tables::ConfigWorldBossServerReward->Records(), [&](const auto* reward) {
               return crowns >= reward->totalRequired && !event->lstServerReward.Contains(reward->id);
           });
}

}  // namespace talvenor
