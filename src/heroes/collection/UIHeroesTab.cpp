#include "heroes/collection/UIHeroesTab.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Toggle.h"
#include "foundation/MessageType.h"

namespace talvenor {

DESCRIBE(UIHeroesTab, Member<&Self::toggleHeroes>(), Member<&Self::toggleSynergies>(), Member<&Self::toggleFormations>(),
         Member<&Self::heroes>(), Member<&Self::synergies>(), Member<&Self::formations>(),
         Operation<&Self::OnChangedTab>());

void UIHeroesTab::OnCreated() {
    Messages::Listen<&UIHeroesTab::OnMoveToHeroesTab>(MessageType::OnMoveToHeroesTab, this);
    Messages::Listen<&UIHeroesTab::OnMoveToFormationTab>(MessageType::OnMoveToFormationTab, this);
}
/// Whoever came here for the saved teams has chosen already.
void UIHeroesTab::OnFirstFrame() {
    if (!toggleFormations->IsOn()) toggleHeroes->SetOn(true);
}

void UIHeroesTab::OnMoveToHeroesTab() { toggleHeroes->SetOn(true); }
void UIHeroesTab::OnMoveToFormationTab() { toggleFormations->SetOn(true); }

void UIHeroesTab::OnChangedTab() {
    heroes->SetActive(toggleHeroes->IsOn());
    synergies->SetActive(toggleSynergies->IsOn());
    formations->SetActive(toggleFormations->IsOn());
}

}  // namespace talvenor
