#pragma once

#include <any>
#include <functional>
#include <string_view>
#include <utility>

#include "engine/core/Event.h"
#include "engine/describe/Enum.h"
#include "engine/describe/TypeOf.h"
#include "engine/math/Vector.h"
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
/// A dialog has the name of its component.
UIDialogName NameOfDialog(const Description& component);
Ref<UIDialog> FindShownDialog(const Description& component);
}  // namespace detail

/// The colour of a text that rises.
ENUM(FloatingType, int, OK, WARNING, ERROR, GREEN)

/// Alerts drop down one after the other; what the system has to say runs across the screen.
ENUM(NotificationType, int, Alerts, System)

/// The one place that every screen asks for what all of them share: dialogs, messages and questions, the
/// wheel while a server is awaited, short texts.
///
///     OpenDialog(UIDialogName::PopupBag);
///     OpenDialog<PopupHeroInfo>({hero});
///     Tell("UI_NOT_ENOUGH_GOLD");
///
/// As it stands here nobody sees or answers anything, which is all that a program without screens needs;
/// Overlays takes its place.
class UIManager {
public:
    virtual ~UIManager() = default;

    // Dialogs, which UIDialogManager keeps.

    void ShowDialog(UIDialogName dlgName, std::any ps = {}, bool useMockup = false);
    void HideDialog(UIDialogName dlgName);
    void DestroyDialog(UIDialogName dlgName);
    /// The front most one that is open, or closing; empty when there is none.
    Ref<UIDialog> GetTopDialogShowing() const;
    /// Message boxes count, too.
    bool IsAnyDialogShown() const;
    /// Whether something lies over the dialogs: a message box, or the screen that fades.
    virtual bool IsShowingTopUI() const { return false; }

    // That a server is awaited. However often it is shown, hiding it once is enough.

    virtual void ShowLoading() { isShowingLoading_ = true, OnShowLoading(); }
    virtual void HideLoading() { isShowingLoading_ = false, OnHideLoading(); }
    bool IsShowingLoading() const { return isShowingLoading_; }

    // Messages and questions. A new one covers the one before, which comes back after the answer.

    void ShowMessage(std::string_view message, MessageBox::Callback callback = {});
    void ShowMessage(std::string_view message, std::string_view caption, MessageBox::Callback callback = {});
    void ShowMessage(std::string_view message, std::string_view caption, PictureRef icon,
                     MessageBox::Buttons buttons, MessageBox::Callback callback);
    /// With a way out that answers nothing.
    void ShowMessage(std::string_view message, std::string_view caption, MessageBox::Buttons buttons,
                     MessageBox::Callback callback, bool enableCloseBtn);
    void ShowConfirmMessage(std::string_view message, std::string_view caption, MessageBox::Callback callback,
                            MessageBox::Buttons buttons);
    /// Asks whether to pay; "{0}" in the message is the place of the price.
    void ShowNoticeCurrency(std::string_view message, CurrencyType currencyType, int srcRequired,
                            int srcOwned, MessageBox::Callback callback);
    /// All of the above come here.
    virtual void Show(MessageBox::MessageItem) {}
    virtual void HideAllActiveMessageBox() {}

    // Short texts that rise and are gone. They start in the middle of the screen, or so far from it.

    void AddFloatingText(std::string_view message, Vector2 position = {0, 0},
                         FloatingType type = FloatingType::ERROR) {
        AddFloatingText(message, type, position);
    }
    void AddFloatingText(std::string_view message, const Ref<SceneObject>& beside,
                         FloatingType type = FloatingType::ERROR);
    /// A duration counts for later texts as well; 0 changes nothing.
    virtual void AddFloatingText(std::string_view /*message*/, FloatingType, Vector2 /*position*/ = {0, 0},
                                 float /*duration*/ = 0, float /*fontSize*/ = 40) {}

    // Notices at the upper edge.

    virtual void AddNotifyMessage(std::string_view /*message*/, NotificationType) {}
    virtual void HideNotifyMessage() {}

    /// Covers everything, does what nobody should see, and clears the view again. Without screens both steps
    /// run at once.
    virtual void ShowFadeUI(std::string_view /*content*/, std::function<void()> OnLoadContent,
                            std::function<void()> OnCompleted = {}) {
        if (OnLoadContent) OnLoadContent();
        if (OnCompleted) OnCompleted();
    }

    /// Stop the cover that somebody fades, and go on at once.
    void FadeIn(const std::function<void()>& callback = {}, float delay = 0) const;
    void FadeOut(const std::function<void()>& callback = {}, float delay = 0) const;

    /// The back key does nothing while this is set: the tutorial has a step that may not be left.
    bool IsDisableEscape = false;

    Event<void()> OnShowLoading, OnHideLoading, OnTouchUI;
    /// The first button that the player touches; whatever widget a touch selects.
    Event<void(Ref<SceneObject>)> OnFirstObjectInteract, OnUIElementInteract;

    // Empty without screens.

    /// Holds the dialogs, and what flies over them.
    Ref<SceneObject> rtViewRect() const;
    Ref<UITooltipPopup> tooltipPopup;  // tells what an icon stands for; see UITooltipComponent
    Ref<Image> rtOverlay;              // covers all that a screen fades out
    Ref<Camera> myCamera;              // "UICamera": sees widgets where they are on the screen

    /// How much higher the screen is than the one that designs are made for.
    static float ScaleRatio();
    static Vector2 ReferenceResolution() { return {1080, 1920}; }

    static UIManager& Instance() {
        static UIManager none;
        return instance ? *instance : none;
    }
    static inline UIManager* instance = nullptr;

protected:
    bool isShowingLoading_ = false;
};

/// Opens a dialog that asks for nothing.
inline void OpenDialog(UIDialogName name, std::any parameter = {}) {
    UIManager::Instance().ShowDialog(name, std::move(parameter));
}
/// Opens one and gives it what it asks for: OpenDialog<PopupReward>({.rewards = gift}).
template <class Dialog>
void OpenDialog(typename Dialog::Param param) {
    OpenDialog(detail::NameOfDialog(DescriptionOf<Dialog>()), std::move(param));
}

/// One that is open, and not on its way out: ShownDialog<PopupReward>().
template <class Dialog>
Ref<Dialog> ShownDialog() {
    return detail::FindShownDialog(DescriptionOf<Dialog>()).template As<Dialog>();
}

/// Says why nothing happened, or that something did, in a short text that rises. Takes a term.
void Tell(std::string_view term, FloatingType type = FloatingType::ERROR);

}  // namespace talvenor
