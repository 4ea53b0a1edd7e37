#include "net/api/ServerErrorHandler.h"

#include <algorithm>
#include <string>

#include "battle/GameManager.h"
#include "engine/core/Log.h"
#include "engine/text/Translate.h"
#include "foundation/SceneName.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "net/api/APINetworkErrorHandler.h"
#include "net/legacy/RealtimeCodes.h"
#include "ui/UIManager.h"

namespace talvenor {

namespace {

/// Players read a number as a fault of the game; whoever mends it finds it in the log.
std::string PlainText(int code) {
    LogWarning("Network Error. ErrorCode = {}", code);
    return Translate("UI_REQUEST_REFUSED");
}
void ShowRefusal(int code) { UIManager::Instance().ShowMessage(PlainText(code)); }

constexpr ErrorCode kExpected[] = {ErrorCode::AUTHEN_FAILED,
                                   ErrorCode::SOMEONE_LOGGED,
                                   ErrorCode::NOT_ENOUGH_COIN,
                                   ErrorCode::NOT_ENOUGH_GEM,
                                   ErrorCode::NOT_ENOUGH_LEVEL,
                                   ErrorCode::NOT_ENOUGH_EXP_CHARACTER,
                                   ErrorCode::NOT_ENOUGH_RANK_POINT,
                                   ErrorCode::MAX_INVENTORY,
                                   ErrorCode::CHEST_ON_COUNTDOWN,
                                   ErrorCode::CLAIM_REWARD_FAILED,
                                   ErrorCode::BUY_GEM_FAILED,
                                   ErrorCode::BUY_GOLD_FAILED,
                                   ErrorCode::BUY_BOOSTER_FAILED,
                                   ErrorCode::DAILY_DEAL_BOUGHT_ALREADY,
                                   ErrorCode::SPECIAL_OFFER_TIME_EXPIRED};

/// Codes of the game server that come this way, too.
bool IsSilent(int code) {
    return code == static_cast<int>(ErrorCode::REQUEST_UNCONNECTED) ||
           code == NetAPIErrorCode::CLAN_NAME_EXISTED || code == NetAPIErrorCode::CLAN_SENT_APPLICANT;
}

}  // namespace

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
    // A text that is called after the code needs no more than that.
    const std::string term = "UI_" + std::string(NetAPIErrorCode::Names().NameOf(errorCode));
    const std::string text = Translate(term);
    if (text == term) return ShowRefusal(errorCode);
    UIManager::Instance().ShowMessage(text);
}

void ServerErrorHandler::HandleError(ErrorCode errorCode) {
    const int code = static_cast<int>(errorCode);
    UIManager& screens = UIManager::Instance();
    if (IsSilent(code)) return;
    constexpr int kNameNotAvailable = 1058;  // the account service's
    if (code == kNameNotAvailable)
        return screens.ShowMessage(Translate("UI_NAME_IN_USED"), Translate("UI_WARNING"));
    if (code == NetAPIErrorCode::CASTLE_LORD_DIFFERENT_ATTACKER)
        return screens.ShowMessage(Translate("UI_CASTLE_DISCONNECT_NOTICE"), "",
                                   [](MessageBox::DialogResult) {
                                       if (GameManager::instance) GameManager::instance->ResetGame();
                                   });
    if (!std::ranges::count(kExpected, errorCode)) return ShowRefusal(code);
    const bool isPrice = errorCode == ErrorCode::NOT_ENOUGH_COIN || errorCode == ErrorCode::NOT_ENOUGH_GEM;
    screens.ShowConfirmMessage(PlainText(code), Translate("UI_WARNING"), {},
                               isPrice && SceneName::IsMenuScene() ? MessageBox::BuyOk : MessageBox::OK);
}

void ServerErrorHandler::OnBattleSessionIsNull() {
    LogError("OnBattleSessionIsNull");
    if (GameManager::instance) GameManager::instance->ForceGotoMainMenu();
}

}  // namespace talvenor
