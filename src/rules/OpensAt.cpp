#include "rules/OpensAt.h"

#include "config/ConfigCampaignChapter.h"
#include "config/GameConfigManager.h"
#include "engine/text/Translate.h"
#include "rules/GameUtils.h"

namespace talvenor {

std::string OpensAt(int stage) { return Translate("UI_UNLOCK_AT_STAGE", GameUtils::GetStageName(stage)); }

std::string OpensBehind(int stage) {
    const auto& stages = *GameConfigManager::configCampaignChapter;
    const auto* next = stages.GetNextStageFromCurrentId(stage);
    if (next && next->IsInterstitialStage()) next = stages.GetNextStageFromCurrentId(next->id);
    return OpensAt(next ? next->id : stage);
}

}  // namespace talvenor
