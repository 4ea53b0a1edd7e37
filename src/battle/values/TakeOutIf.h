#pragma once

#include <cstddef>
#include <utility>

namespace talvenor {

/// Removes each entry of a list that is over, and then calls `end` with it. `end` may change the list; if it
/// removes entries, another one that is over may stay until the next call. `isOver` may add entries, but must
/// not use its own entry afterwards.
template <class List, class IsOver, class End>
void TakeOutIf(List& list, IsOver&& isOver, End&& end) {
    for (size_t i = 0; i < list.size();) {
        if (!isOver(list[i])) {
            ++i;
            continue;
        }
        const auto entry = std::move(list[i]);
        list.erase(list.begin() + static_cast<std::ptrdiff_t>(i));
        end(entry);
    }
}

}  // namespace talvenor
