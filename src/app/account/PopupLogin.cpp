#include "app/account/PopupLogin.h"

#include <algorithm>
#include <array>

#include "app/account/PlatformSignIn.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "platform/GameAnalytic.h"
#include "platform/SignInService.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupLogin, Extends<UIDialog>(),
         Member<&Self::btnLoginGPGS, &Self::OnClickedLoginGPGS>().Caption("Google Play"),
         Member<&Self::btnLoginGameCenter, &Self::OnClickedLoginGameCenter>().Caption("Game Center"),
         Member<&Self::btnLoginFB, &Self::OnClickedLoginFB>().Caption("Facebook"));

void PopupLogin::Shown() {
    const std::pair<Ref<Button>, GameAuthType> all[] = {{btnLoginGPGS, GameAuthType::GOOGLE_PLAY},
                                                        {btnLoginGameCenter, GameAuthType::GAME_CENTER},
                                                        {btnLoginFB, GameAuthType::FACEBOOK}};
    for (const auto& [button, company] : all) {
        button->Owner().SetActive(useMockupData || PlatformSignIn::IsOffered(company));
        button->SetInteractable(true);
    }
}

bool PopupLogin::IsAnySignInOffered() {
    return std::ranges::any_of(
        std::array{GameAuthType::GOOGLE_PLAY, GameAuthType::GAME_CENTER, GameAuthType::FACEBOOK},
        &PlatformSignIn::IsOffered);
}

void PopupLogin::Connect(const Ref<Button>& button, GameAuthType company) {
    UIManager::Instance().ShowLoading();
    PlatformSignIn::Connect(company, [self = Ref(this), button](bool isConnected) {
        UIManager::Instance().HideLoading();
        if (!self || !isConnected) return;
        button->SetInteractable(false);
        self->CloseDialog();
    });
}

void PopupLogin::OnClickedLoginGPGS() { Connect(btnLoginGPGS, GameAuthType::GOOGLE_PLAY); }
void PopupLogin::OnClickedLoginGameCenter() { Connect(btnLoginGameCenter, GameAuthType::GAME_CENTER); }
void PopupLogin::OnClickedLoginFB() { Connect(btnLoginFB, GameAuthType::FACEBOOK); }

}  // namespace talvenor
