#include "ui/widgets/ChangeSubtabComp.h"

#include "app/AppSignals.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "ui/menu/FeatureUnlockComponent.h"

namespace talvenor {

DESCRIBE(ChangeSubtabComp, Member<&Self::subTabs>().Outside(), Member<&Self::tglGroup>().Outside(),
         MEMBERS(flagResetIndex));

void ChangeSubtabComp::OnCreated() {
    Messages::Listen<&ChangeSubtabComp::OnSameTabClicked>(MessageType::OnSameTabClicked, this);
    for (const Ref<SceneObject>& tab : subTabs) {
        auto* toggle = tab->GetInChildren<Toggle>(true);
        if (!toggle) continue;
        if (tglGroup) toggle->SetGroup(tglGroup);
        togs_.push_back(toggle);
    }
}

void ChangeSubtabComp::OnEnabled() {
    if (flagResetIndex) {
        currentIdx = FirstOpenFrom(0);
        InvokeChangeTaber(currentIdx);
    }
    flagResetIndex = true;
}

void ChangeSubtabComp::InvokeChangeTaber(int i) {
    if (i < 0 || i >= subTabs.Count()) return;
    if (togs_.empty()) {
        if (auto* button = subTabs[i]->GetInChildren<Button>(true)) button->Click();
        return;
    }
    const Ref<Toggle> tab = togs_.at(i);
    tab->IsOn() ? tab->onValueChanged(true) : tab->SetOn(true);
}

void ChangeSubtabComp::OnSameTabClicked() {
    currentIdx = FirstOpenFrom(currentIdx + 1);
    InvokeChangeTaber(currentIdx);
}

/// Returns the first tab from `i` on that is open, starting again at 0 after the last one.
int ChangeSubtabComp::FirstOpenFrom(int i) const {
    const auto isOpen = [](const SceneObject& tab) {
        const auto* feature = tab.GetInChildren<FeatureUnlockComponent>(true);
        return tab.IsActive() && (!feature || feature->IsUnlocked());
    };
    const int count = subTabs.Count();
    for (int tried = 0; tried < count; ++tried)
        if (const int at = (i + tried) % count; isOpen(*subTabs[at])) return at;
    return 0;
}

}  // namespace talvenor
