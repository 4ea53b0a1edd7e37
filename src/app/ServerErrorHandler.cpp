#include "app/ServerErrorHandler.h"

#include <fmt/core.h>

#include "battle/GameManager.h"
#include "engine/core/Log.h"
#include "net/codes/NetAPIErrorCode.h"
#include "ui/UIManager.h"

namespace talvenor {

void ServerErrorHandler::HandleError(int errorCode) {
    if (errorCode == NetAPIErrorCode::BATTLE_SESSION_IS_NULL ||
        errorCode == NetAPIErrorCode::CLAN_BOSS_BATTLE_SESSION_NULL)
        return OnBattleSessionIsNull();
    UIManager::Instance().ShowMessage(fmt::format("Network Error. ErrorCode = {}", errorCode));
}

void ServerErrorHandler::OnBattleSessionIsNull() {
    LogError("OnBattleSessionIsNull");
    if (GameManager::instance) GameManager::instance->ForceGotoMainMenu();
}

}  // namespace talvenor
