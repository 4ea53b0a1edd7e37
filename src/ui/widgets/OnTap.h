#pragma once

#include <functional>
#include <utility>

#include "engine/ui/Button.h"

namespace talvenor {

/// All that a button does from now on. Rows are filled again and again, and their buttons keep what they had.
inline void OnTap(Button& button, std::function<void()> action) {
    button.onClick.Clear();
    button.onClick.Add(std::move(action));
}

}  // namespace talvenor
