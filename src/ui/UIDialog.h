#pragma once

#include <any>
#include <functional>

#include "engine/describe/Enum.h"
#include "ui/UIDepth.h"

namespace talvenor {

enum class UIDialogName : int;
class GroupAlpha;

ENUM(DialogState, int,
     None,     // not shown yet
     Showing,  // only while Shown() runs
     Shown, Hiding, Hidden)

/// What happens to a dialog that has closed: it is kept for the next time, or destroyed and made anew.
ENUM(HideAction, int, Disable, Destroy)

/// The base class of all dialogs. Open and close them with UIManager; ShowDialog returns when Shown() has
/// run.
///
/// Most dialogs are kept and shown again, so Shown() has to set everything that the player sees.
class UIDialog : public UIDepth {
public:
    UIDialogName dialogName{};
    DialogState state = DialogState::None;
    bool closesAtOnce = false;   // closed during Shown(), so it has to close right after that
    bool useMockupData = false;  // shows made-up data, to see the dialog without a server
    std::function<void()> callbackWhenShown, callbackWhenClose;
    Ref<GroupAlpha> canvasGroup;

    // The designer's values.

    bool alwaysOnTop = false;    // stays over dialogs that open later, unless they have it, too
    bool isModelDialog = false;  // what lies below it is dark and takes no touches
    HideAction hideAction = HideAction::Disable;
    Vector3 beginShowPosition{0}, beginShowScale{1};  // offset and scale from which it opens
    float showTime = 0, hideTime = 0;                 // seconds that opening and closing take

    /// Receives the parameter before Shown() runs; see DialogWith.
    virtual void Take(std::any /*parameter*/, bool isMockup) { useMockupData = isMockup; }
    virtual void Init() {}    // once, before it is shown
    virtual void Shown() {}   // each time it opens
    virtual void Hidden() {}  // each time it begins to close, and once more when it is destroyed
    virtual void CloseDialog();
    /// Handles the back key. Close buttons call it, too, and in some dialogs other buttons do.
    virtual void OnEscapePress() { CloseDialog(); }

    void CanvasAlpha(float alpha);
    /// Returns true if this is the frontmost dialog. Message boxes don't count: see
    /// UIManager::IsShowingTopUI.
    bool IsTopDialog() const;

    void OnDestroyed() override;

protected:
    [[noreturn]] void ThrowWrongParameter() const;
};

/// A dialog with a parameter. Its opener passes it, and param_ is set before Shown():
///
///     struct PopupGearInfoParam { ItemRef gear; };
///     class PopupGearInfo : public DialogWith<PopupGearInfoParam> { ... };
///     OpenDialog<PopupGearInfo>({.gear = gear});
///
/// A dialog that is opened by its name alone gets an empty parameter. If that makes no sense, give the
/// parameter an IsComplete(): opening the dialog throws while that is false, except with made-up data.
template <class P, class Base = UIDialog>
class DialogWith : public Base {
public:
    using Param = P;

    void Take(std::any parameter, bool isMockup) override {
        const P* given = std::any_cast<P>(&parameter);
        param_ = given ? *given : P{};
        bool isRight = given || !parameter.has_value();
        if constexpr (requires { param_.IsComplete(); }) isRight &= isMockup || param_.IsComplete();
        if (!isRight) this->ThrowWrongParameter();
        if constexpr (requires { typename Base::Param; })
            Base::Take(typename Base::Param(param_), isMockup);  // the base class's part of it
        else
            Base::Take(std::move(parameter), isMockup);
    }

protected:
    Param param_;
};

}  // namespace talvenor
