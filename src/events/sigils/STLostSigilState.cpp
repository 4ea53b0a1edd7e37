#include <algorithm>
#include <string>
#include <vector>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/FormationStore.h"
#include "battle/units/AIController.h"
#include "battle/units/BaseCharacter.h"
#include "engine/ui/Rows.h"
#include "events/sigils/SigilNeededComp.h"
#include "events/sigils/Sigils.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "pvp/STArenaState.h"
#include "ui/UIManager.h"

namespace talvenor {

/// Against somebody who has taken sigils: each hero sent would bring one of the own race home.
class STLostSigilState : public STArenaState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        GameManager::instance->heroesManager->DestroyGameObjectByGameTag("Enemy");
        // Whoever has never set up a team here begins with that of the campaign.
        FormationStore& teams = FormationStore::Instance();
        if (teams.listPlayerEvtLostSigil->empty()) {
            teams.SaveHeroSetupForGameMode(PopupSetupTeam::param,
                                           std::make_shared<Formation>(*teams.listPlayerCampaignMode));
            dialog.flagChangedTeam = true;
        }
        STArenaState::EnterState(dialog);
    }
    /// Each time the board has changed.
    void UpdatePlayerPowerRating() override {
        STArenaState::UpdatePlayerPowerRating();
        UpdateSigilReward();
    }
    void OnCloseDialog() override {
        STArenaState::OnCloseDialog();
        UIManager::Instance().ShowDialog(UIDialogName::PopupEvents);
        UIManager::Instance().ShowDialog(UIDialogName::PopupEventLostSigils);
    }

private:
    void UpdateSigilReward() const {
        std::vector<std::pair<ERace, int>> sigils;  // in the order in which races came to the board
        for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard) {
            if (!unit || !unit->IsPlayer()) continue;
            const ERace race = unit->Character()->Races();
            if (!SigilRace::Of(race)) continue;
            const auto known = std::ranges::find(sigils, race, &std::pair<ERace, int>::first);
            if (known == sigils.end())
                sigils.emplace_back(race, 1);
            else
                ++known->second;
        }
        popup->pnlSigilReward->SetActive(!sigils.empty());
        constexpr int kBehindHeading = 1;
        Rows(popup->pnlSigilReward, sigils.size(),
             [&](int i, SigilNeededComp& row) {
                 row.LoadUI(sigils[i].first, std::to_string(sigils[i].second));
             },
             {.first = kBehindHeading});
    }
};

static const SetupState<STLostSigilState> kState{GameMode::EVENT_LOST_SIGIL};

}  // namespace talvenor
