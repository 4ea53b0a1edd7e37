#pragma once

#include <cstdint>

namespace talvenor {

/// Counts whatever decisions and searches for targets look at: a unit moves or gets another cell, a state
/// begins or ends, somebody falls, comes back, joins or leaves, chooses another target, or his skills begin
/// or come to rest. As long as nothing of this happens nobody needs to ask again.
///
/// The setters of units raise it, never skills. Whoever keeps an answer that depends on more must see to the
/// rest.
class BattleNews {
public:
    static void Raise() { ++count; }
    /// For what can count by itself: the places of units.
    static uint32_t& Counter() { return count; }

private:
    friend class AsOfNews;
    static inline uint32_t count = 1;
};

/// Whether an answer is as new as the latest news.
class AsOfNews {
public:
    bool IsCurrent() const { return at_ == BattleNews::count; }
    void Note() { at_ = BattleNews::count; }

private:
    uint32_t at_ = 0;
};

}  // namespace talvenor
