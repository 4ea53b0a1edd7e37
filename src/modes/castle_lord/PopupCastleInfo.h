#pragma once

#include <memory>

#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class ClientDataPlayer;
class CountTimerComp;
class Label;
class OwnedCurrency;
class PlayerRow;

/// Shows a castle that isn't the player's own: who owns it, what it yields, and whether it can be attacked.
/// The parameter is the castle's id.
class PopupCastleInfo : public DialogWith<int> {
public:
    Ref<Label> txtCastleName;
    Ref<PlayerRow> pnlLord;
    Ref<Label> txtFamePoint;  // the lord's
    Ref<SceneObject> pnlResources, pnlPerks;
    Ref<Label> txtStatus;
    Ref<CountTimerComp> txtCooldown;
    Ref<Button> btnAction;

    void OnClickedInfo();
    void OnClickedAttack();

    void Shown() override;

private:
    void ShowCastle(const std::shared_ptr<ClientDataPlayer>& lord);
    void ShowLord();
    void ShowStatus();

    int chapter_ = 0;
    std::shared_ptr<ClientDataPlayer> currentLord_;  // null: the computer, or an unknown player
};

}  // namespace talvenor
