#pragma once

#include <any>

#include "engine/values/Text.h"

namespace talvenor {

enum class UIDialogName { PopupUserBanned = 17, PopupForceUpdate = 105, PopupMaintenance = 108 };

struct PopupUserBannedParam {
    Text reason, timeBannedUntil;
};

/// Opens and closes dialogs. Without screens there are none; they put their own manager in the place of this.
class UIDialogManager {
public:
    virtual ~UIDialogManager() = default;

    virtual void ShowDialog(UIDialogName, std::any /*parameter*/ = {}) {}
    virtual void HideAllActiveDialogs() {}
    virtual void HideAllActiveDialogsWithException() {}  // some stay open whatever happens

    static UIDialogManager& Instance() {
        static UIDialogManager none;
        return instance ? *instance : none;
    }
    static inline UIDialogManager* instance = nullptr;
};

}  // namespace talvenor
