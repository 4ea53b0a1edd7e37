#include "ui/UnlockText.h"

#include "engine/text/Translate.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/GameConfigManager.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

std::string UnlockText(int stage) {
    // The stage between two chapters has no name of its own, so this takes the one after it.
    stage = GameConfigManager::configCampaignChapter->GetStageToFight(stage);
    return Translate("UI_UNLOCK_AT_STAGE", GameUtils::GetStageName(stage));
}

std::string UnlockTextAfter(int stage) {
    const auto* next = GameConfigManager::configCampaignChapter->GetNextStageFromCurrentId(stage);
    return UnlockText(next ? next->id : stage);
}

}  // namespace talvenor
