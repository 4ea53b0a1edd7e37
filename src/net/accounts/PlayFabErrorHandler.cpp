#include "net/accounts/PlayFabErrorHandler.h"

#include "engine/core/Log.h"
#include "engine/text/Translate.h"
#include "model/net/accounts/PlayFabRecords.h"
#include "net/ReturnToLogin.h"
#include "ui/UIManager.h"

namespace talvenor {

void PlayFabErrorHandler::HandlePlayFabError(const PlayFabError& error) {
    LogError("{}", error.ErrorMessage);
    LogError("ErrorCode = {}", error.Error);
    for (const auto& [key, texts] : error.ErrorDetails)
        for (const Text& text : texts) LogError("{}", text);

    if (error.Error == PlayFabError::NameNotAvailable)
        UIManager::Instance().ShowMessage(Translate("UI_NICKNAME_SAME_OLD"));
    else if (error.Error == PlayFabError::NotAuthenticated || error.Error == PlayFabError::ServiceUnavailable)
        UIManager::Instance().ShowMessage(Translate("UI_NETWORK_ERROR"),
                                          [](MessageBox::DialogResult) { ReturnToLogin(); });
}

}  // namespace talvenor
