#pragma once

#include <cstdint>

#include "engine/values/DateTime.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

/// What the player has seen or done, so that it isn't pointed out again too soon, or reported twice. Most
/// times say until when something counts as seen, in Unix seconds.
struct PlayerNotice {
    int64_t tickDefeatedArena = 0;  // the `time` of a battle log
    int64_t tickBountyViewed = 0;   // ticks since the year 1
    int64_t tickDefeatedTournament = 0;
    int64_t tickEventX2Bounty = 0, tickEventX2AFK = 0, tickEventDailyDungeon = 0;
    int64_t tickEventTreasureHunter = 0, tickEventHalloween = 0, tickEventCollectKey = 0;
    int64_t tickEventTrialAscension = 0, tickEventClanGift = 0;
    DateTime dateTimeNewGift;  // gifts of the clan that expire later are new
    int64_t tickEventCustomBundle = 0, tickEventLostTreasure = 0, tickEventTutorialLostTreasure = 0;
    int64_t tickEventMatrix = 0, tickClanBossKoL = 0;
    int64_t tickHeroGrowthCustom = 0;
    Map<Text, int64_t> tickHeroGrowthPack = kEmpty;                     // by hero
    int campaignFirstLose = 0, towerFirstLose = 0, arenaFirstLose = 0;  // 1: it has happened
    int firstPurchase = 0;                                              // 1: it was reported
    int64_t tickClanWarHOF = 0, tickClanWarPhaseChanged = 0;
    Map<Text, int64_t> tickTrialHero = kEmpty;  // by trial hero
    int64_t tickWorldBoss = 0;
    Map<Text, int64_t> tickEvents = kEmpty;  // by EventID, for events without a member above
};

}  // namespace talvenor
