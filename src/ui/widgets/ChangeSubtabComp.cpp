#include "ui/widgets/ChangeSubtabComp.h"

#include "app/menu/FeatureUnlockComponent.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "foundation/MessageType.h"

namespace talvenor {

DESCRIBE(ChangeSubtabComp, Member<&Self::subTabs>().Outside(), Member<&Self::tglGroup>().Outside(),
         Member<&Self::flagResetIndex>());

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
        currentIdx = 0;
        InvokeChangeTaber(0);
    }
    flagResetIndex = true;
}

void ChangeSubtabComp::InvokeChangeTaber(int i) {
    if (i < 0 || i >= subTabs.Count()) return;
    if (togs_.empty()) {
        if (auto* button = subTabs[i]->GetInChildren<Button>(true)) button->Click();
        return;
    }
    const bool wasOn = togs_.at(i)->IsOn();
    for (size_t j = 0; j < togs_.size(); ++j) togs_[j]->SetOn(static_cast<int>(j) == i);
    if (wasOn) togs_[i]->onValueChanged(true);  // its panel is to be filled anew
}

void ChangeSubtabComp::OnSameTabClicked() {
    const auto isLocked = [](const SceneObject& tab) {
        const auto* feature = tab.GetInChildren<FeatureUnlockComponent>(true);
        return feature && !feature->IsUnlocked();
    };
    int next = currentIdx + 1;
    while (next < subTabs.Count() && isLocked(*subTabs[next])) ++next;
    currentIdx = next < subTabs.Count() ? next : 0;
    InvokeChangeTaber(currentIdx);
}

}  // namespace talvenor
