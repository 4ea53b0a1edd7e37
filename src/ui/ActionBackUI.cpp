#include "ui/ActionBackUI.h"

#include <algorithm>
#include <vector>

#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "ui/UIDialog.h"
#include "ui/UIMessageBox.h"

namespace talvenor {

DESCRIBE(ActionBackUI, Member<&Self::messageBox>().Outside(), Member<&Self::dialog>().Outside(),
         Member<&Self::btn>().Outside(), Member<&Self::isOfScene>());

static std::vector<Ref<ActionBackUI>>& ListObjectCurrent() {
    static auto& lastInFront = *new std::vector<Ref<ActionBackUI>>;
    return lastInFront;
}

/// Returns the component that gets the back key. A message box comes first, because it lies over everything
/// else.
static Ref<ActionBackUI> FrontMost() {
    const auto& all = ListObjectCurrent();
    const auto message =
        std::ranges::find_if(all, [](const auto& one) { return static_cast<bool>(one->messageBox); });
    return message != all.end() ? *message : all.empty() ? nullptr : all.back();
}

void ActionBackUI::OnCreated() {
    if (!messageBox) messageBox = Owner().Get<UIMessageBox>();
    if (!dialog) dialog = Owner().Get<UIDialog>();
    if (!btn) btn = Owner().Get<Button>();
}
void ActionBackUI::OnEnabled() {
    auto& all = ListObjectCurrent();
    const auto isOverScene = [](const auto& one) { return !one->isOfScene; };
    all.insert(isOfScene ? std::ranges::find_if(all, isOverScene) : all.end(), this);
}
void ActionBackUI::OnDisabled() { std::erase(ListObjectCurrent(), Ref(this)); }

bool ActionBackUI::HaveAnyUIOpen() { return !ListObjectCurrent().empty(); }

void ActionBackUI::EventBack() {
    if (const Ref<ActionBackUI> front = FrontMost()) front->OnEscape();
}

void ActionBackUI::OnEscape() {
    if (FrontMost() != Ref(this)) return;
    if (messageBox)
        messageBox->OnEscapePressed();
    else if (dialog)
        dialog->OnEscapePress();
    else if (btn)
        btn->Click();
}

}  // namespace talvenor
