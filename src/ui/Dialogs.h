#pragma once

#include "engine/scene/Component.h"
#include "engine/values/Map.h"
#include "ui/UIDialogManager.h"

namespace talvenor {

/// The dialogs that are open, each over those before it, on a canvas of their own. Closed ones are kept for
/// the next time.
class Dialogs : public Component, public UIDialogManager {
public:
    /// Makes the canvas, which stays when the scene changes.
    static void Open();

    void OnCreated() override;
    void OnDestroyed() override;

    void ShowDialog(UIDialogName name, std::any parameter = {}) override;
    void HideDialog(UIDialogName name) override;
    Ref<UIDialog> GetTopDialogShowing() const override;
    void HideAllActiveDialogs() override;
    void HideAllActiveDialogsWithException() override { HideAllActiveDialogs(); }
    /// The next session's are made anew: these remember what the last one showed.
    void DestroyAllDialogsLoaded();

private:
    Map<UIDialogName, Ref<UIDialog>> dialogs_{kEmpty};
};

}  // namespace talvenor
