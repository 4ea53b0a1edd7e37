#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

enum class GameAuthType : int;
class Button;

/// Connects the account with those that the player has at other companies.
class PopupLogin : public UIDialog {
public:
    Ref<Button> btnLoginGPGS, btnLoginGameCenter, btnLoginFB;

    void OnClickedLoginGPGS();
    void OnClickedLoginGameCenter();
    void OnClickedLoginFB();

    /// Whether the device has any of them.
    static bool HasAny();

    void Shown() override;

private:
    void Connect(const Ref<Button>& button, GameAuthType company);
};

}  // namespace talvenor
