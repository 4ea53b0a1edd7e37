#pragma once

#include <functional>
#include <utility>

#include "engine/ui/Button.h"

namespace talvenor {

/// Makes a tap on the button call `action`. Removes the previous action, which the buttons of reused rows
/// still have.
inline void OnTap(Button& button, std::function<void()> action) {
    button.onClick.Clear();
    button.onClick.Add(std::move(action));
}

}  // namespace talvenor
