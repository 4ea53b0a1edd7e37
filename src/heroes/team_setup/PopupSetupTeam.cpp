#include "heroes/team_setup/PopupSetupTeam.h"

#include "app/CampaignBattle.h"
#include "engine/scene/Scenes.h"
#include "ui/UIManager.h"

namespace talvenor {

void PopupSetupTeam::Open(PopupSetupTeamParam next) {
    param = next;
    // The campaign's team stands on the battlefield of the menu, and is set up there.
    const Ref<CampaignBattle> campaign = Scenes::Find<CampaignBattle>();
    if (next.gameMode == GameMode::CAMPAIGN && campaign) return campaign->Begin();
    UIManager::Instance().ShowDialog(UIDialogName::PopupSetupTeam, std::move(next));
}

}  // namespace talvenor
