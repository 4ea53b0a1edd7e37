#include <algorithm>

#include "Answers.h"
#include "BattlePasses.h"
#include "BegunBattle.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/modes/BattleReward.h"
#include "model/net/messages/CampaignMessages.h"

namespace talvenor::backend {
namespace {

const SavedKey kFought("campaign stage");

const ConfigCampaignChapterRecord& StageOf(const StoredPlayer& player) {
    const auto& stages = *GameConfigManager::configCampaignChapter;
    const int id = player.Statistic("stage");
    if (stages.IsFinishedAllChapter(id)) throw Refusal{Error::FINAL_STAGE_ALREADY};
    const auto* stage = stages.GetConfigById(id);
    return stage ? *stage : throw Refusal{Error::CONF_STAGE_NOT_FOUND};
}

/// Moves players whose stage doesn't exist to the next stage that does. New tables may lack a player's stage,
/// or have more stages after the one that was the last.
const PeriodicUpdate newStages("stages", [](StoredPlayer& player) {
    int& stage = player.statistics["stage"];
    const auto stages = GameConfigManager::configCampaignChapter->Records();
    const auto next = std::ranges::lower_bound(stages, stage, {}, &ConfigCampaignChapterRecord::id);
    if (next != stages.end()) stage = (*next)->id;
});

/// Moves the player to the next stage. After the last one his stage is one higher, which means that he has
/// won all.
int Advance(StoredPlayer& player) {
    int& stage = player.statistics["stage"];
    const int next = GameConfigManager::configCampaignChapter->GetNextStageFromCurrentId(stage)->id;
    return stage = next == stage ? stage + 1 : next;
}

CampaignStageBeginResponse Begin(StoredPlayer& player, const CampaignStageBeginRequest& request) {
    const auto& stage = StageOf(player);
    if (request.playerStage != stage.id) throw Refusal{Error::CAMPAIGN_STAGE_INVALID};
    if (stage.IsInterstitialStage()) throw Refusal{Error::STAGE_INTERSTITIAL_INVALID};
    player.session[kFought] = stage.id;
    BegunBattle::Begin(player, GameMode::CAMPAIGN);
    return {};
}

CampaignStageCompletedResponse Complete(StoredPlayer& player, const CampaignStageCompletedRequest& request,
                                        GameServer& server) {
    BegunBattle::End(player, GameMode::CAMPAIGN, Error::CAMPAIGN_END_INVALID);
    const auto& stage = StageOf(player);
    if (player.session.Get(kFought) != stage.id) throw Refusal{Error::CAMPAIGN_END_INVALID};
    player.CountAction("CAMPAIGN_BATTLE");

    const auto everybody = server.Players().Everybody(player.Statistic("server"));
    CampaignStageCompletedResponse answer{.battleResult = request.result,
                                          .newStage = stage.id,
                                          .countPlayerServer = static_cast<int>(everybody.size())};
    if (request.result == BattleResult::WIN) {
        GiftPack reward = *BattleReward(stage);
        AddScrolls(reward, stage);
        AddCrusadePoints(reward, player);
        answer.giftPack = Give(player, std::move(reward));
        answer.newStage = Advance(player);
    }
    return answer;
}

CampaignNextChapterResponse NextChapter(StoredPlayer& player, const CampaignNextChapterRequest&) {
    if (!StageOf(player).IsInterstitialStage()) throw Refusal{Error::STAGE_INTERSTITIAL_INVALID};
    return {.newStage = Advance(player)};
}

const Answers answers(Begin, kIdempotent<Complete>, NextChapter);

}  // namespace
}  // namespace talvenor::backend
