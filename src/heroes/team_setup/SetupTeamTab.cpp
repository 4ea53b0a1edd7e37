#include "heroes/team_setup/SetupTeamTab.h"

#include <utility>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

DESCRIBE(SetupTeamTab, MEMBERS(txtTeam, Mark, Won));

void SetupTeamTab::Show(int team, bool isChosen, bool hasWon, std::function<void()> choose) {
    txtTeam->SetText(Translate("UI_TEAM_NUMBER", team + 1));
    txtTeam->SetColor(Theme::ColorOf("text"));
    Mark->SetActive(isChosen);
    Won->SetActive(hasWon);
    OnTap(Owner().GetOrAdd<Button>(), std::move(choose));
}

}  // namespace talvenor
