#pragma once

#include <type_traits>

namespace talvenor {

/// Returns a copy of a record that may be missing, or an empty record if the pointer is null:
///
///     const FreeGem today = OrEmpty(Me().Data.KeyReward.FreeGem);
template <class Pointer>
auto OrEmpty(const Pointer& record) {
    return record ? *record : std::remove_cvref_t<decltype(*record)>();
}

}  // namespace talvenor
