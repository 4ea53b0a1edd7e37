#pragma once

#include "engine/core/Event.h"

namespace talvenor {

/// Lets the handlers of an event change a value. All of them get the same arguments, and the last result
/// counts. Without handlers the value stays the same.
template <class V, class... Args>
V Filtered(Event<V(Args...)>& event, V value, const std::type_identity_t<Args>&... args) {
    event.Each([&](const auto& call) { return value = call(args...), true; });
    return value;
}

}  // namespace talvenor
