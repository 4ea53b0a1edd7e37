#pragma once

#include "items/Claim.h"
#include "modes/castle_lord/CastlePanel.h"

namespace talvenor {

class Button;
class OwnedCurrency;
class PopupSetupTeam;

/// Who is hurt stays hurt from siege to siege. A potion brings all of them a part of their health.
class UICastleRevive : public CastlePanel {
public:
    Ref<SceneObject> pnlContent, txtNobody;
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
