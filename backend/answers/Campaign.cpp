#include "Answers.h"
#include "PlayerStore.h"
#include "config/ConfigCampaignChapter.h"
#include "config/ConfigGear.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/CampaignMessages.h"
#include "shop/GiftPack.h"

namespace talvenor::backend {
namespace {

constexpr const char* kFought = "campaign stage";  // between the beginning of a battle and its end

const ConfigCampaignChapterRecord& StageOf(const StoredPlayer& player) {
    const auto* stage = GameConfigManager::configCampaignChapter->GetConfigById(player.Statistic("stage"));
    return stage ? *stage : throw Refusal{NetAPIErrorCode::CONF_STAGE_NOT_FOUND};
}

int Advance(StoredPlayer& player) {
    const auto* next =
        GameConfigManager::configCampaignChapter->GetNextStageFromCurrentId(player.Statistic("stage"));
    return player.statistics["stage"] = next->id;
}

std::shared_ptr<GiftPack> RewardOf(const ConfigCampaignChapterRecord& stage) {
    auto reward = std::make_shared<GiftPack>();
    reward->IncGold(stage.goldReward);
    reward->IncHeroExp(stage.heroExpReward);
    reward->IncAccountExp(stage.playerExpReward);
    reward->IncHeroEssence(stage.heroEssence);
    if (const auto* hero = GameConfigManager::configHero->GetConfigRecordById(stage.heroReward))
        reward->AddItem(hero->catalogId, 1);
    for (int id : stage.listGearReward)
        if (const auto* gear = GameConfigManager::configGear->GetGearByID(id))
            reward->AddItem(gear->stackCatalogId, 1);
    return reward;
}

CampaignStageBeginResponse Begin(StoredPlayer& player, const CampaignStageBeginRequest& request) {
    const auto& stage = StageOf(player);
    if (request.playerStage != stage.id) throw Refusal{NetAPIErrorCode::CAMPAIGN_STAGE_INVALID};
    if (stage.IsInterstitialStage()) throw Refusal{NetAPIErrorCode::STAGE_INTERSTITIAL_INVALID};
    player.session[kFought] = stage.id;
    return {};
}

/// A battle counts once: a client that asks again, since the answer was lost, is refused.
CampaignStageCompletedResponse Complete(StoredPlayer& player, const CampaignStageCompletedRequest& request,
                                        GameServer& server) {
    const auto& stage = StageOf(player);
    if (player.session.Get(kFought) != stage.id) throw Refusal{NetAPIErrorCode::CAMPAIGN_END_INVALID};
    player.session.Remove(kFought);

    CampaignStageCompletedResponse answer{
        .battleResult = request.result, .newStage = stage.id, .countPlayerServer = server.Players().Count()};
    if (request.result == BattleResult::WIN) {
        answer.giftPack = RewardOf(stage);
        player.Grant(*answer.giftPack);
        answer.newStage = Advance(player);
    }
    return answer;
}

CampaignNextChapterResponse NextChapter(StoredPlayer& player, const CampaignNextChapterRequest&) {
    if (!StageOf(player).IsInterstitialStage()) throw Refusal{NetAPIErrorCode::STAGE_INTERSTITIAL_INVALID};
    return {.newStage = Advance(player)};
}

const Answers answers(Begin, Complete, NextChapter);

}  // namespace
}  // namespace talvenor::backend
