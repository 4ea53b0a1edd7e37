#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/events/EventModel.h"
#include "model/events/GameEventType.h"

namespace talvenor {

class ConfigExchangeItemSingle;
struct ConfigCollectKeyRewardRecord;
struct ConfigExchangeItemRecord;
struct PFShopCustomOffer;
struct PlayerMatchmakeProfile;

/// How often an exchange was used.
struct ExchangeItem {
    int id = 0, numExchanged = 0;
};

struct CollectKeyItemRewarded {
    int configId = 0, numRewarded = 0;
};

using ExchangeItems = List<std::shared_ptr<ExchangeItem>>;
/// Returns how often an offer was used.
int TimesExchanged(const ExchangeItems& used, int offer);
/// Returns how often an offer can still be used. That is 0 for a skin that the player already owns.
int TimesLeft(const ConfigExchangeItemRecord& offer, const ExchangeItems& used, bool isOwned);

/// An event in which players exchange its own item for others. Each offer can be used a limited number of
/// times.
struct ExchangeEvent : EventModel {
    ExchangeEvent() = default;
    ExchangeEvent(GameEventType type, ItemRewardType item, EventItemCanCollectable from,
                  ConfigExchangeItemSingle* const& offers)
        : EventModel(type, item, from), offers_(&offers) {}

    ExchangeItems listExchangeItem = kEmpty;

    const ConfigExchangeItemSingle& Offers() const { return **offers_; }

    void OnInitEvent() override;
    void OnEndEvent() override;
    void OnDailyReset() override;

protected:
    virtual void Clear() { listExchangeItem.clear(); }

private:
    ConfigExchangeItemSingle* const* offers_ = nullptr;
};

/// An exchange event that also counts the items that the player gets. They open the collector's chests.
struct CollectorsEvent : ExchangeEvent {
    using ExchangeEvent::ExchangeEvent;

    int itemAccumulate = 0;  // all that the player got in this event, traded or not
    List<int> listChestClaimed = kEmpty;

protected:
    void Clear() override;
};

/// An exchange event whose item can also be won from a boss.
struct BossHuntEvent : ExchangeEvent {
    using ExchangeEvent::ExchangeEvent;

    bool flagSeenDaily = false, flagSeenBossDaily = false;
    int unlockStage = 0;

    void OnDailyReset() override;

protected:
    void Clear() override;
};

#define TALVENOR_PART(event, item, from, offers, Part, Kept, ...) \
    struct Part : Kept {                                          \
        Part();                                                   \
    };
TALVENOR_EXCHANGE_EVENTS(TALVENOR_PART)
#undef TALVENOR_PART

/// An event in which keys open bricks, floor by floor.
struct EventCollectKey : EventModel {
    static constexpr int kBricks = 36;  // of a floor

    EventCollectKey();

    int floor = 1, claimedDesireReward = 0, hasBegun = 0;
    Text itemDesire;
    Map<int, int> listBrickUnlocked = kEmpty;
    List<std::shared_ptr<CollectKeyItemRewarded>> listRewarded = kEmpty;
    bool firstInit = true, defaultItem = false;

    /// Returns whether the floor has ultimate rewards, as every tenth floor does.
    bool IsUltimateFloor() const { return floor >= 1 && floor % 10 == 0; }
    int TimesRewarded(int reward) const;
    const ConfigCollectKeyRewardRecord* FindDesiredReward() const;  // null: none chosen yet

    void OnInitEvent() override;
    void OnEndEvent() override;

private:
    void Clear();
};

struct EventCustomBundle : EventModel {
    EventCustomBundle();

    Map<int, std::shared_ptr<PFShopCustomOffer>> eventOffers;
    bool claimedFree = false;

    void OnInitEvent() override;
};

struct EventFortuneWheel : EventModel {
    EventFortuneWheel();

    int progressPoint = 0;
    List<int> claimedChestId = kEmpty;
    bool usedFirstSpin = false, seenEvent = false, seenBossDaily = false;

    bool HasCollectableChests() const;
    void OnInitEvent() override;
};

struct EventTheLostTreasure : EventModel {
    EventTheLostTreasure();

    List<int> listSlotClaimed, listHorizontalClaimed, listVerticalClaimed;
    int claimedFinalTreasure = 0;
    Map<int, int> questProgress;

    void Clear();
    void OnInitEvent() override;
    void OnEndEvent() override;
};

/// An event in which sigils are won from other players, who are offered one at a time.
struct EventLostSigil : EventModel {
    EventLostSigil();

    int beastSigil = 0, elfSigil = 0, goblinSigil = 0, humanSigil = 0, undeadSigil = 0;
    int demonSigil = 0, godSigil = 0, nagaSigil = 0;
    List<std::shared_ptr<ExchangeItem>> listExchangeItem = kEmpty;
    HeroTeam curOpponentTeam = kEmpty;
    std::shared_ptr<PlayerMatchmakeProfile> curOpponentProfile;
    List<Text> listOpponentIdMatched = kEmpty;  // who was offered today
    bool hasFreeRefreshTicket = false;

    void ForgetOpponent();
    void OnInitEvent() override;
    void OnEndEvent() override;
    void OnDailyReset() override;
};

}  // namespace talvenor
