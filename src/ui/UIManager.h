#pragma once

#include <algorithm>
#include <any>
#include <functional>
#include <set>
#include <string_view>
#include <utility>

#include "engine/core/Event.h"
#include "engine/describe/Enum.h"
#include "engine/describe/TypeOf.h"
#include "engine/math/Vector.h"
#include "engine/time/After.h"
#include "ui/MessageBox.h"
#include "ui/UIDialogName.h"

namespace talvenor {

enum class CurrencyType : int;
class Camera;
class Image;
class SceneObject;
class UIDialog;
class UITooltipPopup;

namespace detail {
/// Returns the name of a component's dialog, which is also the component's own.
UIDialogName NameOfDialog(const Description& component);
Ref<UIDialog> FindShownDialog(const Description& component);
}  // namespace detail

/// The colour of a text that rises.
ENUM(FloatingType, int, OK, WARNING, ERROR, GREEN)

/// Alerts are shown in a panel that drops down; system messages run across the screen.
ENUM(NotificationType, int, Alerts, System)

/// What all screens share: dialogs, messages and questions, the loading wheel, short texts.
///
///     OpenDialog(UIDialogName::PopupBag);
///     OpenDialog<PopupGearInfo>({.gear = gear});
///     ShowFloatingText("UI_NOT_ENOUGH_GOLD");
///
/// This base class shows nothing and never calls back with an answer, which is all that a program without
/// screens needs; otherwise Overlays replaces it.
class UIManager {
public:
    virtual ~UIManager() = default;

    // Dialogs, which UIDialogManager keeps.

    void ShowDialog(UIDialogName dlgName, std::any ps = {}, bool useMockup = false);
    void HideDialog(UIDialogName dlgName);
    void DestroyDialog(UIDialogName dlgName);
    /// Returns the frontmost dialog that is open or closing, or null.
    Ref<UIDialog> GetTopDialogShowing() const;
    /// Returns true if a dialog is open, or something lies over the dialogs.
    bool IsAnyDialogShown() const;
    /// Returns whether something lies over the dialogs: a message box, or the screen that fades.
    virtual bool IsShowingTopUI() const { return false; }

    // The loading wheel. It turns as long as anything waits, because some answers come earlier than others.

    /// Shows the wheel until HideLoading is called for the same object, or the object is gone. If the player
    /// may leave instead of waiting, pass Visit().
    virtual void ShowLoading(StepOwner waiting = kForever) {
        waiting_.insert(waiting.identity);
        OnShowLoading();
    }
    virtual void HideLoading(StepOwner waiting = kForever) {
        waiting_.erase(waiting.identity);
        if (!IsShowingLoading()) OnHideLoading();
    }
    /// Hides the wheel whatever waits, because nothing of it will come any more.
    void EndLoading() {
        waiting_.clear();
        HideLoading();
    }
    bool IsShowingLoading() const { return std::ranges::any_of(waiting_, &IsAlive); }

    // Messages and questions. A new one covers the one before, which comes back after the answer. Only the
    // last three are kept.

    void ShowMessage(std::string_view message, MessageBox::Callback callback = {});
    void ShowMessage(std::string_view message, std::string_view caption, MessageBox::Callback callback = {});
    void ShowMessage(std::string_view message, std::string_view caption, PictureRef icon,
                     MessageBox::Buttons buttons, MessageBox::Callback callback);
    /// Shows a message. With `enableCloseBtn` the player can close the box without an answer.
    void ShowMessage(std::string_view message, std::string_view caption, MessageBox::Buttons buttons,
                     MessageBox::Callback callback, bool enableCloseBtn);
    void ShowConfirmMessage(std::string_view message, std::string_view caption, MessageBox::Callback callback,
                            MessageBox::Buttons buttons);
    /// Asks whether to pay. The price replaces "{0}" in the message.
    void ShowNoticeCurrency(std::string_view message, CurrencyType currencyType, int srcRequired,
                            int srcOwned, MessageBox::Callback callback);
    /// Shows a message box. ShowMessage and the like call this.
    virtual void Show(MessageBox::MessageItem) {}
    virtual void HideAllActiveMessageBox() {}

    // Short texts that rise and vanish. `position` is relative to the middle of the screen.

    void AddFloatingText(std::string_view message, Vector2 position = {0, 0},
                         FloatingType type = FloatingType::ERROR) {
        AddFloatingText(message, type, position);
    }
    void AddFloatingText(std::string_view message, const Ref<SceneObject>& beside,
                         FloatingType type = FloatingType::ERROR);
    /// Shows a short text. A duration applies to later texts as well; 0 keeps the current one.
    virtual void AddFloatingText(std::string_view /*message*/, FloatingType, Vector2 /*position*/ = {0, 0},
                                 float /*duration*/ = 0, float /*fontSize*/ = 40) {}

    // Notices at the upper edge.

    virtual void AddNotifyMessage(std::string_view /*message*/, NotificationType) {}
    virtual void HideNotifyMessage() {}

    /// Covers the screen, calls `OnLoadContent` while the player sees nothing, and uncovers the screen again.
    /// Without screens both callbacks run at once.
    virtual void ShowFadeUI(std::string_view /*content*/, std::function<void()> OnLoadContent,
                            std::function<void()> OnCompleted = {}) {
        if (OnLoadContent) OnLoadContent();
        if (OnCompleted) OnCompleted();
    }

    /// FadeIn and FadeOut both stop any fading of the overlay, and call back at once.
    void FadeIn(const std::function<void()>& callback = {}, float delay = 0) const;
    void FadeOut(const std::function<void()>& callback = {}, float delay = 0) const;

    /// Disables the back key, except in message boxes, for steps of the tutorial that may not be left.
    bool IsDisableEscape = false;

    Event<void()> OnShowLoading, OnHideLoading, OnTouchUI;
    /// Raised for the first button that the player touches, and for each widget that a touch selects.
    Event<void(Ref<SceneObject>)> OnFirstObjectInteract, OnUIElementInteract;

    // Null in programs without screens.

    /// Returns the object that holds the dialogs.
    Ref<SceneObject> rtViewRect() const;
    Ref<UITooltipPopup> tooltipPopup;  // a bubble that tells what something is
    Ref<Image> rtOverlay;              // the shade of FadeIn and FadeOut
    Ref<Camera> myCamera;              // "UICamera": sees widgets where they are on the screen

    /// Returns the screen's height relative to that of the designs.
    static float ScaleRatio();
    static Vector2 ReferenceResolution() { return {1080, 1920}; }

    static UIManager& Instance() {
        static UIManager none;
        return instance ? *instance : none;
    }
    static inline UIManager* instance = nullptr;

protected:
    std::set<Identity> waiting_;  // the objects for which the loading wheel turns
};

/// Opens a dialog by its name.
inline void OpenDialog(UIDialogName name, std::any parameter = {}) {
    UIManager::Instance().ShowDialog(name, std::move(parameter));
}
/// Opens a dialog with its parameter: OpenDialog<PopupGearInfo>({.gear = gear}).
template <class Dialog>
void OpenDialog(typename Dialog::Param param) {
    OpenDialog(detail::NameOfDialog(DescriptionOf<Dialog>()), std::move(param));
}

/// Returns a dialog if it is open: ShownDialog<PopupReward>(). Empty while it is just opening or closing.
template <class Dialog>
Ref<Dialog> ShownDialog() {
    return detail::FindShownDialog(DescriptionOf<Dialog>()).template As<Dialog>();
}

/// Shows a short text that rises, such as why nothing happened. Takes a text key.
void ShowFloatingText(std::string_view term, FloatingType type = FloatingType::ERROR);

}  // namespace talvenor
