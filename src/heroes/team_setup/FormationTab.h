#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/values/Text.h"

namespace talvenor {

class PopupSetupTeam;

/// The player's saved teams, as cards. On the page of heroes each of the ten has a card, and a tap edits the
/// team. While a team is set up only saved ones are listed, and a tap puts one on the board.
class FormationTab : public Component {
public:
    Ref<SceneObject> listFormation;
    Ref<PopupSetupTeam> popup;  // whose tab it is; empty on the page of heroes

    void LoadFormation();
    /// Marks the team that is on the board, and heroes that fight in another team of the mode.
    void ShowMarks();
    /// Scrolls to the saved team that is on the board, if there is one.
    void ScrollToTeam() const;

    void OnCreated() override;
    void OnEnabled() override { LoadFormation(); }

private:
    void OnChangeSubFormationName(int index, const Text& name);
};

}  // namespace talvenor
