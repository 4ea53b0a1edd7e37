#pragma once

#include <any>

#include "engine/core/Event.h"
#include "engine/values/Text.h"
#include "ui/UIDialogName.h"

namespace talvenor {

class UIDialog;

struct PopupUserBannedParam {
    Text reason, timeBannedUntil;
};

/// Opens and closes dialogs. Without screens there are none; Dialogs takes the place of this.
class UIDialogManager {
public:
    virtual ~UIDialogManager() = default;

    virtual void ShowDialog(UIDialogName, std::any /*parameter*/ = {}) {}
    virtual void HideDialog(UIDialogName) {}
    /// Empty when none is open.
    virtual Ref<UIDialog> GetTopDialogShowing() const { return nullptr; }
    virtual void HideAllActiveDialogs() {}
    virtual void HideAllActiveDialogsWithException() {}  // some stay open whatever happens

    Event<void(UIDialogName)> OnShowDialog, OnCloseDialog;

    static UIDialogManager& Instance() {
        static UIDialogManager none;
        return instance ? *instance : none;
    }
    static inline UIDialogManager* instance = nullptr;
};

}  // namespace talvenor
