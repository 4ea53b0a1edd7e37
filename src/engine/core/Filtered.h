#pragma once

#include "engine/core/Event.h"

namespace talvenor {

/// What the handlers of an event make of a value. Each gets it as it came, and the last answer counts. Where
/// all of them have died meanwhile the value stays.
template <class V, class... Args>
V Filtered(Event<V(Args...)>& event, V value, const std::type_identity_t<Args>&... args) {
    event.Each([&](const auto& call) { return value = call(args...), true; });
    return value;
}

}  // namespace talvenor
