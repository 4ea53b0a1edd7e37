#pragma once

#include <functional>
#include <string_view>

#include "engine/core/Ref.h"
#include "ui/MessageBox.h"

namespace talvenor {

/// Asks the player to confirm; `question` is a text key or a text. After a yes, calls `yes` if `asking` still
/// exists: the component that asks, or its Visit().
///
///     Confirm("UI_SELL_ALL", this, [this] { Sell(); });
void Confirm(std::string_view question, const Ref<Object>& asking, std::function<void()> yes,
             std::string_view caption = "UI_NOTICE", MessageBox::Buttons buttons = MessageBox::YesNo);

/// Does the same with a price in gems, which replaces "{0}" in the text.
void ConfirmPrice(std::string_view question, int gems, const Ref<Object>& asking, std::function<void()> yes);

}  // namespace talvenor
