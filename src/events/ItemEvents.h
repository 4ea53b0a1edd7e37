#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "events/EventModel.h"
#include "heroes/team_setup/BattleHeroInfo.h"

namespace talvenor {

struct PFShopCustomOffer;
struct PlayerMatchmakeProfile;

/// How often an exchange was used.
struct ExchangeItem {
    int id = 0, numExchanged = 0;
};

struct CollectKeyItemRewarded {
    int configId = 0, numRewarded = 0;
};

/// Bricks of a tower are opened with keys, floor by floor.
struct EventCollectKey : EventModel {
    EventCollectKey();

    int floor = 1, claimedDesireReward = 0, hasBegun = 0;
    Text itemDesire;
    Map<int, int> listBrickUnlocked = kEmpty;
    List<std::shared_ptr<CollectKeyItemRewarded>> listRewarded = kEmpty;
    bool firstInit = true, defaultItem = false;
    List<int> listPoolRewards;
};

struct EventCustomBundle : EventModel {
    EventCustomBundle();

    Map<int, std::shared_ptr<PFShopCustomOffer>> eventOffers;
    bool claimedFree = false;
};

struct EventFortuneWheel : EventModel {
    EventFortuneWheel();

    int progressPoint = 0;
    List<int> claimedChestId = kEmpty;
    bool usedFirstSpin = false, seenEvent = false, seenBossDaily = false;
};

struct EventHalloween : EventModel {
    EventHalloween();

    List<std::shared_ptr<ExchangeItem>> listExchangeItem = kEmpty;
};

struct EventLunar : EventModel {
    EventLunar();

    List<std::shared_ptr<ExchangeItem>> listExchangeItem = kEmpty;
    bool flagSeenDaily = false, flagSeenBossDaily = false;
    int unlockStage = 0;
};

struct EventTheLostTreasure : EventModel {
    EventTheLostTreasure();

    List<int> listSlotClaimed, listHorizontalClaimed, listVerticalClaimed;
    int claimedFinalTreasure = 0;
    Map<int, int> questProgress;
};

struct EventTreasureHunter : EventModel {
    EventTreasureHunter();

    List<std::shared_ptr<ExchangeItem>> listExchangeItem = kEmpty;
    int itemAccumulate = 0;
    List<int> listChestClaimed = kEmpty;
};

struct EventLostSigil : EventModel {
    EventLostSigil();

    int beastSigil = 0, elfSigil = 0, goblinSigil = 0, humanSigil = 0, undeadSigil = 0;
    int demonSigil = 0, godSigil = 0, nagaSigil = 0;
    List<std::shared_ptr<ExchangeItem>> listExchangeItem = kEmpty;
    HeroTeam curOpponentTeam = kEmpty;
    std::shared_ptr<PlayerMatchmakeProfile> curOpponentProfile;
    List<Text> listOpponentIdMatched = kEmpty;
    bool hasFreeRefreshTicket = false;
};

}  // namespace talvenor
