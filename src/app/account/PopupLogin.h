#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

enum class GameAuthType : int;
class Button;

/// Links the player's account to an account at another company. If that one already leads to another account
/// of the game, the player may switch to it.
class PopupLogin : public UIDialog {
public:
    Ref<Button> btnLoginGPGS, btnLoginGameCenter, btnLoginFB;

    void OnClickedLoginGPGS();
    void OnClickedLoginGameCenter();
    void OnClickedLoginFB();

    /// Returns whether the player can sign in at any of the companies on this device.
    static bool IsAnySignInOffered();

    void Shown() override;

private:
    void Connect(const Ref<Button>& button, GameAuthType company);
};

}  // namespace talvenor
