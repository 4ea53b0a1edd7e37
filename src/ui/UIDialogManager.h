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

/// Opens and closes dialogs. This base class does nothing, for programs without screens; Dialogs replaces it.
class UIDialogManager {
public:
    virtual ~UIDialogManager() = default;

    /// Opens a dialog, unless it is already open. With `useMockup` the dialog shows made-up data.
    virtual void ShowDialog(UIDialogName, std::any /*parameter*/ = {}, bool /*useMockup*/ = false) {}
    virtual void HideDialog(UIDialogName) {}
    /// Removes a dialog; the next ShowDialog makes a new one.
    virtual void DestroyDialog(UIDialogName) {}
    virtual void DestroyAllDialogsLoaded() {}

    void HideAllActiveDialogs() { HideAllDialogsWithException({}); }
    virtual void HideAllDialogsWithException(std::span<const UIDialogName> /*kept*/) {}
    /// Closes all dialogs except those that say why the player can't go on.
    void HideAllActiveDialogsWithException();
    /// Returns true for the dialogs that tell the player about a ban, an update or maintenance.
    static bool BlocksGame(UIDialogName name);

    /// Returns the dialog if it is open; empty while it is just opening or closing.
    Ref<UIDialog> GetDialogShownByDialogName(UIDialogName name) const;
    bool IsDialogActivating(UIDialogName name) const;
    bool isAnyDialogShown() const { return HasActiveDialog({}); }
    bool HasActiveDialog(std::span<const UIDialogName> excluded) const;
    /// Returns the frontmost dialog that is open or closing, or null.
    virtual Ref<UIDialog> GetTopDialogShowing() const { return nullptr; }
    /// Returns the frontmost dialog that hides everything below it, if there is one.
    virtual Ref<UIDialog> PageInFront() const { return nullptr; }

    Ref<SceneObject> rectView;  // all dialogs are its children
    /// The dialogs that have been made, open or closed. The Ref of a destroyed one is empty.
    Map<UIDialogName, Ref<UIDialog>> DialogState_{kEmpty};

    /// Also raised if the dialog was already open or closed.
    Event<void(UIDialogName)> OnShowDialog, OnCloseDialog;

    static UIDialogManager& Instance() {
        static UIDialogManager none;
        return instance ? *instance : none;
    }
    static inline UIDialogManager* instance = nullptr;
};

}  // namespace talvenor
