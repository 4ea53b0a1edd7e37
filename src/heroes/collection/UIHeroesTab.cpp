#include "heroes/collection/UIHeroesTab.h"

#include "engine/describe/Describe.h"
#include "engine/ui/Toggle.h"

namespace talvenor {

DESCRIBE(UIHeroesTab, Member<&Self::toggleHeroes>(), Member<&Self::toggleSynergies>(), Member<&Self::heroes>(),
         Member<&Self::synergies>(), Operation<&Self::OnChangedTab>());

void UIHeroesTab::OnFirstFrame() { toggleHeroes->SetOn(true); }

void UIHeroesTab::OnChangedTab() {
    heroes->SetActive(toggleHeroes->IsOn());
    synergies->SetActive(toggleSynergies->IsOn());
}

}  // namespace talvenor
