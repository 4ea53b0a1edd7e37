#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/values/Text.h"

namespace talvenor {

class PopupSetupTeam;

/// The teams that the player keeps, as cards. On the page of heroes a tap edits one, and each of the ten has
/// a card. While a team is set up a tap puts the kept one on the board, and only those that were ever saved
/// are offered.
class FormationTab : public Component {
public:
    Ref<SceneObject> listFormation;
    Ref<PopupSetupTeam> popup;  // whose tab it is; empty on the page of heroes

    void LoadFormation();
    /// Which of them is on the board, and who of them fights in another team of the mode.
    void ShowMarks();

    void OnCreated() override;
    void OnEnabled() override { LoadFormation(); }

private:
    void OnChangeSubFormationName(int index, const Text& name);
};

}  // namespace talvenor
