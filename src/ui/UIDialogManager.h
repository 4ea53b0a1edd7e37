#pragma once

#include <any>
#include <span>

#include "engine/core/Event.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "ui/UIDialogName.h"

namespace talvenor {

class SceneObject;
class UIDialog;

struct PopupUserBannedParam {
    Text reason, timeBannedUntil;
};

/// Opens and closes dialogs. Without screens there are none; Dialogs takes the place of this.
class UIDialogManager {
public:
    virtual ~UIDialogManager() = default;

    /// One that is open already stays as it is. `useMockup`: it shows what it makes up itself.
    virtual void ShowDialog(UIDialogName, std::any /*parameter*/ = {}, bool /*useMockup*/ = false) {}
    virtual void HideDialog(UIDialogName) {}
    /// The next time it is made anew.
    virtual void DestroyDialog(UIDialogName) {}
    virtual void DestroyAllDialogsLoaded() {}

    void HideAllActiveDialogs() { HideAllDialogsWithException({}); }
    virtual void HideAllDialogsWithException(std::span<const UIDialogName> /*kept*/) {}
    /// Those stay that tell why the player can't go on.
    void HideAllActiveDialogsWithException();
    /// A ban, an update, maintenance.
    static bool IsLastWord(UIDialogName name);

    /// The dialog if it is open, and not on its way out.
    Ref<UIDialog> GetDialogShownByDialogName(UIDialogName name) const;
    bool IsDialogActivating(UIDialogName name) const;
    bool isAnyDialogShown() const { return HasActiveDialog({}); }
    bool HasActiveDialog(std::span<const UIDialogName> excluded) const;
    /// Empty when none is open.
    virtual Ref<UIDialog> GetTopDialogShowing() const { return nullptr; }
    /// The one that hides all that lies below it, if any does.
    virtual Ref<UIDialog> PageInFront() const { return nullptr; }

    Ref<SceneObject> rectView;  // all dialogs are its children
    /// Those that have been opened since they were last destroyed, open or not.
    Map<UIDialogName, Ref<UIDialog>> DialogState_{kEmpty};

    /// Raised after each of these requests, also when the dialog has ignored it.
    Event<void(UIDialogName)> OnShowDialog, OnCloseDialog;

    static UIDialogManager& Instance() {
        static UIDialogManager none;
        return instance ? *instance : none;
    }
    static inline UIDialogManager* instance = nullptr;
};

}  // namespace talvenor
