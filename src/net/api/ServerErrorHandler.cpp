#include "net/api/ServerErrorHandler.h"

#include <string>

#include "battle/GameManager.h"
#include "engine/core/Log.h"
#include "engine/text/Translate.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "net/api/APINetworkErrorHandler.h"
#include "ui/UIManager.h"

namespace talvenor {

Event<void(int)>& ServerErrorHandler::OnRefused() {
    static auto& event = *new Event<void(int)>;
    return event;
}

void ServerErrorHandler::HandleError(int errorCode) {
    OnRefused()(errorCode);
    if (errorCode == NetAPIErrorCode::BATTLE_SESSION_IS_NULL ||
        errorCode == NetAPIErrorCode::CLAN_BOSS_BATTLE_SESSION_NULL)
        return OnBattleSessionIsNull();
    if (APINetworkErrorHandler::OnError(errorCode)) return;
    // An error code whose text key is named after it needs no entry in APINetworkErrorHandler.
    const std::string term = "UI_" + std::string(NetAPIErrorCode::Names().NameOf(errorCode));
    std::string text = Translate(term);
    if (text == term) {
        // Screens check the rules themselves, so a refusal means that something has changed since they were
        // opened.
        const bool isRule = errorCode >= NetAPIErrorCode::NOT_ENOUGH_GOLD;
        text = Translate("UI_WITH_NOTE", Translate(isRule ? "UI_REQUEST_OUTDATED" : "UI_REQUEST_REFUSED"),
                         errorCode);
    }
    UIManager::Instance().ShowMessage(text);
}

void ServerErrorHandler::OnBattleSessionIsNull() {
    LogError("OnBattleSessionIsNull");
    if (GameManager::instance) GameManager::instance->ForceGotoMainMenu();
}

}  // namespace talvenor
