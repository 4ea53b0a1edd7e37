#pragma once

#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

enum class GameAuthType : int;
class Button;
class Label;
class LinkAndSwitchEmailComp;

struct PopupLinkSwitchAccountParam {
    bool ShowLinkGroup = true;  // false: shows the ways to another account
};

/// Links a new way to log in to the current account, or uses one to switch to another account.
class PopupLinkSwitchAccount : public DialogWith<PopupLinkSwitchAccountParam> {
public:
    Ref<Label> txtTitle;
    Ref<SceneObject> linkGroup, switchGroup;
    Ref<SceneObject> pnlLinks, pnlSwitches;  // a row for each company that is offered
    Ref<Button> btnFindAccount;              // for players who have an account elsewhere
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

    RequestSender ask_{this};
};

}  // namespace talvenor
