#pragma once

#include <functional>
#include <utility>

#include "engine/ui/Button.h"

namespace talvenor {

/// Makes `action` the only thing that a tap on the button does. Rows are reused, so their buttons still have
/// the previous action.
inline void OnTap(Button& button, std::function<void()> action) {
    button.onClick.Clear();
    button.onClick.Add(std::move(action));
}

}  // namespace talvenor
