#pragma once

#include <functional>
#include <string_view>

#include "engine/core/Ref.h"
#include "ui/MessageBox.h"

namespace talvenor {

/// Asks whether the player means it; a term or a text. After a yes something happens, if who has asked is
/// still there: a component, or its Visit().
///
///     Confirm("UI_SELL_ALL", this, [this] { Sell(); });
void Confirm(std::string_view question, const Ref<Object>& asking, std::function<void()> yes,
             std::string_view caption = "UI_NOTICE", MessageBox::Buttons buttons = MessageBox::YesNo);

/// The same with a price in gems, whose place in the text is "{0}".
void ConfirmPrice(std::string_view question, int gems, const Ref<Object>& asking, std::function<void()> yes);

}  // namespace talvenor
