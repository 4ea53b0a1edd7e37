#pragma once

#include <any>
#include <functional>

#include "engine/describe/Enum.h"
#include "ui/UIDepth.h"

namespace talvenor {

enum class UIDialogName : int;
class GroupAlpha;

ENUM(DialogState, int,
     None,     // made, and never shown
     Showing,  // only while Shown() runs
     Shown, Hiding, Hidden)

/// What becomes of a dialog that has closed: it waits for the next time, or is made anew then.
ENUM(HideAction, int, Disable, Destroy)

/// What every dialog is and does; its widgets are in the description of its own class. Open and close it with
/// UIManager: ShowDialog returns when Shown() has run.
///
/// The same object serves again and again, so Shown() sets whatever there is to see.
class UIDialog : public UIDepth {
public:
    UIDialogName dialogName{};
    DialogState state = DialogState::None;
    bool closesAtOnce = false;   // it was closed while it opened, and goes when it has
    bool useMockupData = false;  // to see the dialog without a player: it makes up what it shows
    std::function<void()> callbackWhenShown, callbackWhenClose;
    Ref<GroupAlpha> canvasGroup;

    // The designer's values.

    bool alwaysOnTop = false;    // over all others, also over those that open later
    bool isModelDialog = false;  // what lies below it is dark and takes no touches
    HideAction hideAction = HideAction::Disable;
    Vector3 beginShowPosition{0}, beginShowScale{1};  // where its opening movement begins
    float showTime = 0, hideTime = 0;                 // seconds that it opens and closes

    /// What the opener passes, before Shown(); see DialogWith.
    virtual void Take(std::any /*parameter*/, bool isMockup) { useMockupData = isMockup; }
    virtual void Init() {}    // once, before it is shown
    virtual void Shown() {}   // each time it has opened
    virtual void Hidden() {}  // each time it begins to close, and once more when it is destroyed
    virtual void CloseDialog();
    /// The back key, while no other dialog or message lies over this one.
    virtual void OnEscapePress() { CloseDialog(); }

    void CanvasAlpha(float alpha);
    /// Whether nothing lies over it, not even what flies there.
    bool IsTopDialog() const;

    void OnDestroyed() override;

protected:
    [[noreturn]] void ThrowWrongParameter() const;
};

/// A dialog that its opener tells something, with a param_ that is there before Shown():
///
///     struct PopupRewardParam { std::shared_ptr<GiftPack> rewards; };
///     class PopupReward : public DialogWith<PopupRewardParam> { ... };
///     OpenDialog<PopupReward>({.rewards = gift});
///
/// Opened by its name alone it gets an empty one. A parameter that makes no sense when it is empty has an
/// IsComplete(): whoever opens the dialog without it hears of his mistake.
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
            Base::Take(typename Base::Param(param_), isMockup);  // its part of it
        else
            Base::Take(std::move(parameter), isMockup);
    }

protected:
    Param param_;
};

}  // namespace talvenor
