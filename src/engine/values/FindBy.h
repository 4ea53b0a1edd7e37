#pragma once

#include <algorithm>
#include <functional>
#include <ranges>

namespace talvenor {

/// Returns the first record in a list whose `member` has this value, or null if there is none:
/// FindBy(clan.members, &ClanMember::playFabId, id). If the list holds pointers, it returns that pointer, and
/// skips those that are null. Otherwise it returns a pointer into the list.
template <class Records, class Member, class Value>
constexpr auto FindBy(Records&& records, Member member, const Value& value) {
    using Record = std::ranges::range_value_t<Records>;
    if constexpr (requires(const Record& record) { *record; }) {
        for (const Record& record : records)
            if (record && std::invoke(member, record) == value) return record;
        return Record();
    } else {
        static_assert(std::ranges::borrowed_range<Records>, "the record would be gone after this call");
        const auto found = std::ranges::find_if(
            records, [&](const Record& record) { return std::invoke(member, record) == value; });
        return found == std::ranges::end(records) ? nullptr : &*found;
    }
}

}  // namespace talvenor
