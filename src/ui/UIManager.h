#pragma once

#include <functional>
#include <string>

#include "engine/describe/Enum.h"

namespace talvenor {

struct MessageBox {
    enum Buttons {
        OK,
        OKCancel,
        AbortRetryIgnore,
        YesNoCancel,
        YesNo,
        RetryCancel,
        BuyOk,
        EditFighterOK,
        BuyMoreGem,
        StaySkip,
        RestartRetry,  // restart answers No, retry Yes
        Restart,       // answers Yes
        CancelConfirm
    };
    enum class DialogResult { None, Ok, Cancel, Abort, Retry, Ignore, Yes, No, Gem };
    using Callback = std::function<void(DialogResult)>;
};

/// What the game shows over every screen. As it stands here it only remembers whether it is loading, which is
/// all that a program without screens needs; the screens put their own in its place.
class UIManager {
public:
    virtual ~UIManager() = default;

    virtual void ShowLoading() { isShowingLoading_ = true; }
    virtual void HideLoading() { isShowingLoading_ = false; }
    bool IsShowingLoading() const { return isShowingLoading_; }

    virtual void ShowMessage(std::string /*message*/, MessageBox::Callback /*closed*/ = {}) {}
    /// A box that only its buttons close.
    virtual void ShowConfirmMessage(std::string /*message*/, std::string /*caption*/,
                                    MessageBox::Callback /*answered*/, MessageBox::Buttons) {}
    virtual void HideAllActiveMessageBox() {}
    virtual void AddFloatingText(std::string /*text*/) {}

    static UIManager& Instance() {
        static UIManager none;
        return instance ? *instance : none;
    }
    static inline UIManager* instance = nullptr;

protected:
    bool isShowingLoading_ = false;
};

}  // namespace talvenor
