#pragma once

#include "items/Claim.h"
#include "modes/castle_lord/CastlePanel.h"

namespace talvenor {

class Button;
class OwnedCurrency;
class PopupSetupTeam;

/// The player's injured heroes. They stay injured from siege to siege. A potion restores some health to all
/// of them.
class UICastleRevive : public CastlePanel {
public:
    Ref<SceneObject> pnlContent;
    Ref<Button> btnUsePotion, btnFindMore;
    Ref<PopupSetupTeam> popupSetupTeam;

    void Show(PopupSetupTeam& dialog);
    void OnClickedUsePotion();
    void OnClickedFindMorePotion();

private:
    void Render();

    Claim claim_{this};
};

}  // namespace talvenor
