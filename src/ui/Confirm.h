#pragma once

#include <functional>
#include <string_view>

#include "engine/core/Ref.h"
#include "ui/MessageBox.h"

namespace talvenor {

/// Asks the player to confirm; `question` is a text key or a text. After a yes or an OK, calls `yes` if
/// `asking` still exists: the component that asks, or its Visit(). If `buttons` is OK or BuyMoreGem, the
/// player can also close the box by a cross.
///
///     Confirm("UI_LEAVE_COUNTED_BATTLE", this, [this] { Leave(); });
void Confirm(std::string_view question, const Ref<Object>& asking, std::function<void()> yes,
             std::string_view caption = "UI_NOTICE", MessageBox::Buttons buttons = MessageBox::YesNo);

/// Does the same with a price, which replaces "{0}" in the text. `code` is a currency such as "GE". A yes
/// after midnight UTC is refused, because the new day may have brought for free what the player would pay
/// for.
///
///     ConfirmPrice("UI_SPEND_GEMS_REFRESH", "GE", 50, this, [this] { Refresh(); });
void ConfirmPrice(std::string_view question, std::string_view code, int price, const Ref<Object>& asking,
                  std::function<void()> yes);

}  // namespace talvenor
