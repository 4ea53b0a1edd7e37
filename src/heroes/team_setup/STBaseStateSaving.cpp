// Sends a team that has been set up to the server, and saves it as one of the player's ten saved teams.

#include <set>

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/text/Translate.h"
#include "heroes/team_setup/FormationTab.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STBaseState.h"
#include "heroes/team_setup/SubFormations.h"
#include "model/heroes/Mercenaries.h"
#include "model/net/messages/FormationMessages.h"
#include "net/api/RequestSender.h"
#include "social/mercenaries/MercenaryManager.h"
#include "ui/UIManager.h"

namespace talvenor {

static bool HasHeroTwice(const Formation& formation) {
    std::set<int> heroes;
    for (const auto& [slot, hero] : formation)
        if (!heroes.insert(hero.id).second) return true;
    return false;
}

void STBaseState::SaveTeam(const Formation& team, Outcome saved) {
    if (HasHeroTwice(team)) return ShowFloatingText("UI_FORMATION_INVALID"), saved(false);
    const BattleSetup& param = Setup();
    const Map<int, Text> heroes = SubFormations::IdsOf(team);
    // Friendly battles use the arena's team.
    const GameMode mode = param.gameMode == GameMode::FRIENDLY_BATTLE ? GameMode::ARENA : param.gameMode;
    AskOnce(SetupFormationRequest{.gameMode = mode,
                                  .heroes = heroes,
                                  .idxSubFormation = param.idxSubFormation,
                                  .powerRating = GameManager::instance->heroesManager->GetPlayerPowerRating(),
                                  .setupDefend = param.isDefTeam,
                                  .towerType = param.towerRace,
                                  .formationName = ""},
            saved, [param, heroes](SetupFormationResponse&, ClientDataPlayer& me) {
                const BattleRun run = BattleMode::Of(param.gameMode).RunOf(me, param);
                for (const auto& [slot, id] : heroes)
                    if (const auto hero = run.Find(id)) hero->idx = slot;
            });
}

/// Returns the text key of the reason why a team can't be saved, or null. Saved teams may only have the
/// player's own heroes.
static const char* Refusal(const ClientDataPlayer& me, const Formation& team) {
    for (const auto& [slot, hero] : team) {
        const ItemRef item = me.Inventory.FindFromInstanceId(hero.instanceId);
        if (item && item->ItemClass == "HeroTrial") return "UI_TRIAL_HERO_CANNOT_SAVE_FORMATION";
        if (RentMercenarySlot::IsMercenary(hero.instanceId)) return "UI_CANNOT_SAVE_FORMATION_WITH_MERCENARY";
        if (hero.instanceId.starts_with("sp_")) return "UI_CANNOT_SAVE_FORMATION_WITH_SUPPORT_HERO(ES)";
    }
    return team.empty() ? "UI_EMPTY_FORMATION" : nullptr;
}

void STBaseState::OnClickedSaveCurrentFormation() {
    if (savesCurrent_.IsLocked())
        return LogError("prevented multiple request: OnClickedSaveCurrentFormation");
    const Formation& team = Setup().Team();
    if (const char* refusal = Refusal(Me(), team)) return ShowFloatingText(refusal);
    const int index = SubFormations::CanSaveNewSubFormation(team);
    if (SubFormations::Has(team)) return ShowFloatingText("UI_DUPLICATE_FORMATION_ALREADY_EXIST");
    if (index == SubFormations::kAllTaken) return ShowFloatingText("UI_UNABLE_TO_SAVE_FULL_SUB_FORMATION");
    savesCurrent_.Lock();
    SubFormations::Save(index, team, GameManager::instance->heroesManager->GetPlayerPowerRating(),
                        [dialog = popup, index](bool isSaved) {
                            if (!isSaved) return;
                            UIManager::Instance().AddFloatingText(
                                Translate("UI_SAVE_AS_FORMATION", index + 1), FloatingType::GREEN);
                            if (!dialog || !dialog->formationTab->Owner().IsShown()) return;
                            dialog->formationTab->LoadFormation();
                            dialog->formationTab->ScrollToTeam();
                        });
}

}  // namespace talvenor
