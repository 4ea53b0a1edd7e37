/*
 * Answers which dialogs are open from the state of the entries in DialogState_, and passes on the
 * request to close all but those that block the game.
 */
#include "ui/UIDialogManager.h"

#include <algorithm>

#include "ui/UIDialog.h"

namespace talvenor {

// BlocksGame and the closing share this list, so they can't disagree.
static constexpr UIDialogName listDialogHideException[] = {
    UIDialogName::PopupUserBanned, UIDialogName::PopupForceUpdate, UIDialogName::PopupMaintenance};

void UIDialogManager::HideAllActiveDialogsWithException() {
    HideAllDialogsWithException(listDialogHideException);
}
bool UIDialogManager::BlocksGame(UIDialogName name) {
    return std::ranges::count(listDialogHideException, name) > 0;
}

Ref<UIDialog> UIDialogManager::GetDialogShownByDialogName(UIDialogName name) const {
    const Ref<UIDialog> dialog = DialogState_.Get(name);
    // A destroyed dialog leaves an empty Ref in the map, so that is tested before its state.
    return dialog && dialog->state == DialogState::Shown ? dialog : nullptr;
}

bool UIDialogManager::IsDialogActivating(UIDialogName name) const {
    return static_cast<bool>(GetDialogShownByDialogName(name));
}

bool UIDialogManager::HasActiveDialog(std::span<const UIDialogName> excluded) const {
    return std::ranges::any_of(DialogState_, [&](const auto& entry) {
        return IsDialogActivating(entry.first) && !std::ranges::count(excluded, entry.first);
    });
}

}  // namespace talvenor
