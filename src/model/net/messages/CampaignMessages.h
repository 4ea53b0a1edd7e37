#pragma once

#include <cstdint>
#include <memory>

#include "model/battle/BattleResult.h"
#include "model/modes/TowerRace.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct GiftPack;

COMMANDS(Campaign, COLLECT_IDLE_REWARD = 7, CAMPAIGN_STAGE_BEGIN = 100, CAMPAIGN_STAGE_COMPLETED, TOWER_BEGIN,
         TOWER_COMPLETED, CAMPAIGN_NEXT_CHAPTER)

struct CollectIdleRewardRequest
    : Request<NetAPICommand::COLLECT_IDLE_REWARD, struct CollectIdleRewardResponse> {};
struct CollectIdleRewardResponse : Response<CollectIdleRewardRequest> {
    std::shared_ptr<GiftPack> reward;
    int64_t elapseSeconds = 0;  // idle time, up to the player's limit
    bool canAccumulate = false;
};

struct CampaignStageBeginRequest
    : Request<NetAPICommand::CAMPAIGN_STAGE_BEGIN, struct CampaignStageBeginResponse> {
    int playerStage = 0;
};
struct CampaignStageBeginResponse : Response<CampaignStageBeginRequest> {};

struct CampaignStageCompletedRequest
    : Request<NetAPICommand::CAMPAIGN_STAGE_COMPLETED, struct CampaignStageCompletedResponse> {
    BattleResult result{};
    int ccode = 0, cPoint = 0;
};
struct CampaignStageCompletedResponse : Response<CampaignStageCompletedRequest> {
    BattleResult battleResult{};
    std::shared_ptr<GiftPack> giftPack;
    int newStage = 0, countPlayerServer = 0;
};

struct TowerBeginRequest : Request<NetAPICommand::TOWER_BEGIN, struct TowerBeginResponse> {
    TowerRace towerType{};
    int towerLevel = 0;
};
struct TowerBeginResponse : Response<TowerBeginRequest> {};

struct TowerCompletedRequest : Request<NetAPICommand::TOWER_COMPLETED, struct TowerCompletedResponse> {
    BattleResult result{};
    int ccode = 0, cPoint = 0;
};
struct TowerCompletedResponse : Response<TowerCompletedRequest> {
    BattleResult battleResult{};
    std::shared_ptr<GiftPack> giftPack;
    int nextTower = 0;
    TowerRace towerType{};
};

struct CampaignNextChapterRequest
    : Request<NetAPICommand::CAMPAIGN_NEXT_CHAPTER, struct CampaignNextChapterResponse> {};
struct CampaignNextChapterResponse : Response<CampaignNextChapterRequest> {
    int newStage = 0;
};

}  // namespace talvenor
