#include "heroes/collection/UIHeroesTab.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Toggle.h"
#include "heroes/HeroSignals.h"
#include "model/battle/GameMode.h"
#include "ui/widgets/ChangeSubtabComp.h"

namespace talvenor {

DESCRIBE(UIHeroesTab, MEMBERS(toggleHeroes, toggleSynergies, toggleFormations, heroes, synergies, formations),
         Operation<&Self::OnChangedTab>());

void UIHeroesTab::OnCreated() {
    Messages::Listen<&UIHeroesTab::OnMoveToHeroesTab>(MessageType::OnMoveToHeroesTab, this);
    Messages::Listen<&UIHeroesTab::OnMoveToFormationTab>(MessageType::OnMoveToFormationTab, this);
    Messages::Listen<&UIHeroesTab::OnClosePopupSetupTeam>(MessageType::OnClosePopupSetupTeam, this);
}

void UIHeroesTab::OnMoveToHeroesTab() { toggleHeroes->SetOn(true); }
void UIHeroesTab::OnMoveToFormationTab() { toggleFormations->SetOn(true); }
/// Returns to the saved teams after one of them was edited.
void UIHeroesTab::OnClosePopupSetupTeam(GameMode mode) {
    if (mode == GameMode::NONE) OnMoveToFormationTab();
}

void UIHeroesTab::OnChangedTab() {
    heroes->SetActive(toggleHeroes->IsOn());
    synergies->SetActive(toggleSynergies->IsOn());
    formations->SetActive(toggleFormations->IsOn());
    if (auto* tabs = Owner().Get<ChangeSubtabComp>())
        tabs->currentIdx = toggleFormations->IsOn() ? 2 : toggleSynergies->IsOn() ? 1 : 0;
}

}  // namespace talvenor
