#include "platform/InAppStore.h"

#include <nlohmann/json.hpp>

#include "engine/text/Translate.h"
#include "net/accounts/PlayFabClient.h"
#include "ui/UIManager.h"

namespace talvenor {

void InAppStore::Buy(const Text& productId, std::function<void(bool)> done) {
    UIManager::Instance().ShowMessage(
        Translate("UI_STORE_STAND_IN"), Translate("UI_NOTICE"), nullptr, MessageBox::YesNo,
        [productId, done = std::move(done)](MessageBox::DialogResult answer) {
            if (answer != MessageBox::DialogResult::Yes) return done(false);
            UIManager::Instance().ShowLoading();
            PlayFabClient::Ask("ConfirmPurchase", {{"ProductId", std::string(productId)}},
                               [done](const PlayFabClient::Json&, const PlayFabError& error) {
                                   UIManager::Instance().HideLoading();
                                   if (error) ShowFloatingText("UI_PURCHASE_FAILED");
                                   done(!error);
                               });
        });
}

std::unique_ptr<InAppStore>& InAppStore::Instance() {
    static auto& store = *new std::unique_ptr<InAppStore>(std::make_unique<InAppStore>());
    return store;
}

}  // namespace talvenor
