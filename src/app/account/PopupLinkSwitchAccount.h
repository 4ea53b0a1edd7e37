#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

enum class GameAuthType : int;
class Button;
class Label;
class LinkAndSwitchEmailComp;

/// Ways to log in beside this device: adds one to the account in use, or goes by one to another account.
class PopupLinkSwitchAccount : public UIDialog {
public:
    struct Param {
        bool ShowLinkGroup = true;  // false: to another account
    };

    Ref<Label> txtTitle;
    Ref<SceneObject> linkGroup, switchGroup;
    Ref<SceneObject> pnlLinks, pnlSwitches;  // a row for each company
    Ref<Button> btnFindAccount;              // for who has played elsewhere
    Ref<Label> txtEmailLinked;
    Ref<SceneObject> linkEmailGrroup;
    Ref<LinkAndSwitchEmailComp> linkEmailComp, switchByEmailComp;

    void OnFindAccountClick();
    void OnLinkEmailClick();
    void OnSwitchAccountByEmail();
    void OnClickedForgotPassword();

    void Shown() override;

private:
    void ShowState();
    void Link(GameAuthType company);
    void Switch(GameAuthType company);
};

}  // namespace talvenor
