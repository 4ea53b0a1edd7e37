#pragma once

#include <memory>
#include <string>

#include "engine/core/Event.h"
#include "engine/values/List.h"
#include "model/data/PFData.h"

namespace talvenor {

class ClientDataPlayer;
struct GiftPack;
struct PackageInfo;
struct QuestLineModel;
struct ShopPersonalOffer;
struct ShopPersonalOffers;

/// A player's data sections, with the events and checks that screens need.
class MyPFData : public PFData {
public:
    // Still to be shown to the player.
    List<std::shared_ptr<GiftPack>> ServerRewards = kEmpty;
    List<std::shared_ptr<ShopPersonalOffer>> NewPersonalOffer = kEmpty;

    // Raised once all changed records have been stored.
    Event<void()> OnNewComerLoginRewardChanged, OnBootCampInfoChanged, OnBootCampChanged,
        OnSpecialDealsChanged, OnFirstPurchaseOfferChanged, OnGiftOfSaintOfferChanged, OnBattlePassChanged,
        OnPersonalOfferChanged;

    /// Stores the records of a receipt, and raises the events for them.
    void Sync(const SyncPlayerDataReceipt& receipt);
    void UpdateFrom(const MyPFData& now);

    /// Returns the coins in the tournament's chest, at most 10000.
    int GetCumGladiatorCoin(DateTime curTime, int curTournamentPoint) const;

    // Growth packs for any hero have general reward names such as "shard". These replace them by the items
    // for one hero.
    static Text UpdateKey(const Text& currentKey, std::string_view catalogId);
    static List<PackageInfo>& UdpateHeroCustomReward(List<PackageInfo>& currentInfo,
                                                     std::string_view catalogId);

    // --- What the player can claim, buy or see (MyPFDataChecks.cpp). These also work if records are missing.

    bool HasClaimableNewComerLoginReward() const;
    bool IsFinishNewComerLoginReward() const;
    bool HasClaimableDailyLoginReward() const;
    bool HasBootCamp() const;
    bool IsActiveBootCamp() const { return HasBootCamp(); }
    /// Returns whether a day of the boot camp, from 1 to 5, has begun, and the camp isn't over.
    bool IsActiveBootCamp(const QuestLineModel* line, int day) const;
    static bool HasClaimableQuest(const QuestLineModel* line, int curStage);
    bool HasClaimableQuestBootCamp(int curStage) const;

    bool HasFreeFastReward() const;
    bool HasFreeArenaTicket(int vipLevel) const;
    bool HasFreeTournamentTicket(int vipLevel) const;

    bool HasBuyableBeginnerPack() const;
    bool HasBuyableAdvancePack(int spendMoney) const;
    bool HasBuyableDailyOffer(int spendMoney) const;
    bool HasFreeDailyOffer() const;
    bool HasFreeWeeklyOffer() const;
    bool HasFreeMonthlyOffer() const;
    bool HasFreeSpecialDeals() const {
        return HasFreeDailyOffer() || HasFreeWeeklyOffer() || HasFreeMonthlyOffer();
    }

    bool HasClaimableHeroGrowthPack(const ClientDataPlayer& player) const;

    bool IsShowFirstPurchaseButton(const ClientDataPlayer& player) const;
    bool HasClaimableFirstReward() const;
    bool HasClaimableGiftOfSaint() const;
    bool HasClaimableMiracleGift() const;
    bool HasClaimableFortuneGift() const;
    bool HasNotSeeGiftOfSaint() const;
    bool HasNotSeeMiracleGift() const;
    bool HasNotSeeFortuneGift() const;

    /// `friendList` has the ids of friends.
    bool CanSendOrCanReceiveFriendGift(const List<Text>& friendList) const;
    bool HasNotifyInMercenaryTab() const;
    bool HasClaimableReferralReward() const;
    bool CanClaimAnyFriendQuest() const;
    bool HasNewBossFriendExplore() const;

    bool HasHeroicPass() const;
    bool HasCrusadePass() const;
    bool HasGloriusPass() const;
    bool HasClaimableHeroicPassReward() const;
    bool HasClaimableCrusadePassReward() const;
    bool HasClaimableGloriusPassReward() const;

    /// Returns the first unclaimed tier of the Rise of Empire that asks for fewer than `numReference` heroes,
    /// or -1.
    int HasClaimableROEReward(int numReference) const;
    bool CanClaimIndividualReward(const ClientDataPlayer& player) const;
    /// `crowns` is what all players of the server have won.
    bool CanClaimServerReward(int crowns) const;

private:
    void RaiseEvents(const std::vector<int>& changed, const ShopPersonalOffers* lastPersonalOffers,
                     const List<std::shared_ptr<GiftPack>>& rewards);
};

}  // namespace talvenor
