#include "ui/OpensAt.h"

#include "engine/text/Translate.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/GameConfigManager.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

std::string OpensAt(int stage) {
    // The stage between two chapters has no name of its own, so this takes the one after it.
    stage = GameConfigManager::configCampaignChapter->GetStageToFight(stage);
    return Translate("UI_UNLOCK_AT_STAGE", GameUtils::GetStageName(stage));
}

std::string OpensBehind(int stage) {
    const auto* next = GameConfigManager::configCampaignChapter->GetNextStageFromCurrentId(stage);
    return OpensAt(next ? next->id : stage);
}

}  // namespace talvenor
