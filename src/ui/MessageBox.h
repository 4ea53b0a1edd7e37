#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>

namespace talvenor {

class Picture;
using PictureRef = std::shared_ptr<const Picture>;

/// What a message box asks, and how the player may answer.
struct MessageBox {
    enum Buttons {
        OK,
        OKCancel,
        AbortRetryIgnore,
        YesNoCancel,
        YesNo,
        RetryCancel,
        BuyOk,          // buttons Buy (answers Yes) and OK (No)
        EditFighterOK,  // Edit Fighter (Yes) and OK (No)
        BuyMoreGem,     // Visit Shop (Yes)
        StaySkip,       // Stay (No) and Skip (Yes)
        RestartRetry,   // Restart (No) and Retry (Yes)
        Restart,        // Restart (Yes)
        CancelConfirm   // Cancel (No) and Confirm (Yes)
    };
    enum class DialogResult { None, Ok, Cancel, Abort, Retry, Ignore, Yes, No, Gem };

    /// Any function that takes the answer. If it returns a bool, false keeps the box open.
    class Callback {
    public:
        Callback() = default;
        template <class F>
        requires(!std::is_same_v<std::remove_cvref_t<F>, Callback> && std::is_invocable_v<F&, DialogResult>)
            Callback(F f) {
            if constexpr (!std::is_empty_v<F> && std::is_constructible_v<bool, F&>)
                if (!static_cast<bool>(f)) return;  // an empty std::function
            call_ = [f = std::move(f)](DialogResult result) mutable {
                if constexpr (std::is_convertible_v<std::invoke_result_t<F&, DialogResult>, bool>)
                    return static_cast<bool>(f(result));
                else
                    return f(result), true;
            };
        }
        explicit operator bool() const { return static_cast<bool>(call_); }
        /// Returns whether the box may close.
        bool operator()(DialogResult result) const { return call_(result); }

    private:
        std::function<bool(DialogResult)> call_;
    };

    /// A price, for boxes that ask whether to pay it.
    struct Price {
        int srcRequired = 0, srcOwned = 0;
    };

    struct MessageItem {
        std::string message, caption;  // a price replaces "{0}" in the message
        Buttons buttons = OK;
        Callback callback = {};
        PictureRef iconSupport = nullptr;
        bool enableCloseBtn = false;
        std::optional<Price> price = std::nullopt;
    };
};

}  // namespace talvenor
