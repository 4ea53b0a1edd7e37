#pragma once

#include "engine/scene/Component.h"
#include "ui/UIDialogManager.h"

namespace talvenor {

/// The dialogs that are open, on a canvas of their own. Most closed ones are kept for the next time.
class Dialogs : public Component, public UIDialogManager {
public:
    /// Makes the canvas, which stays when the scene changes.
    static void Open();

    Ref<SceneObject> modelOverlay;  // darkens what lies below a dialog
    float overlayTime = 0;          // seconds in which it comes and goes

    void ShowDialog(UIDialogName name, std::any parameter = {}, bool useMockup = false) override;
    void HideDialog(UIDialogName name) override;
    void DestroyDialog(UIDialogName name) override;
    void DestroyAllDialogsLoaded() override;
    void HideAllDialogsWithException(std::span<const UIDialogName> kept) override;
    Ref<UIDialog> GetTopDialogShowing() const override;
    Ref<UIDialog> PageInFront() const override;

    void OnCreated() override;
    void OnDestroyed() override;

private:
    Ref<UIDialog> GetDialogFromCacheOrCreateDefault(UIDialogName name);
    Ref<UIDialog> CreateDefault(UIDialogName name);
    void PutInPlace(UIDialog& dialog);
    void Show(UIDialog& dialog);
    void Hide(UIDialog& dialog);
    void EndHiding(UIDialog& dialog);

    template <class Test>
    Ref<UIDialog> FrontMost(const Test& test) const;
    void DarkenBelow(const Ref<UIDialog>& dialog);

    bool isHidingAll_ = false;
    int64_t pageLeftAt_ = -1;  // frame in which a page that hid all below it was last closed
};

}  // namespace talvenor
