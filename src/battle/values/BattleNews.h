#pragma once

#include <cstdint>

namespace talvenor {

/// Counts what happens to a unit that decisions and searches for targets look at: it gets another cell, a
/// state of it begins or ends, it falls, comes back, joins or leaves. As long as none of this happens nobody
/// needs to ask again: see AsOfNews.
///
/// The setters of units raise it, never skills. Whoever keeps an answer that depends on more must see to the
/// rest.
class BattleNews {
public:
    void Raise() {
        ++seen_;
        ++own_;
        ++total;
    }
    /// Its own decisions also look at what doesn't matter to others: it chooses another target, its skills
    /// begin or come to rest.
    void RaiseForItself() { ++own_; }
    /// What happens to all units. Their steps count here alone, since decisions only look at cells.
    static uint32_t& Total() { return total; }

private:
    friend class AsOfNews;
    uint32_t seen_ = 1, own_ = 1;
    static inline uint32_t total = 1;
};

/// How new an answer is: whether anything has happened since, to the unit that asks, to another or to any.
class AsOfNews {
public:
    void Note(const BattleNews& own) { at_ = own.own_; }
    bool IsCurrent(const BattleNews& own) const { return at_ == own.own_; }
    void NoteOther(const BattleNews& other) { at_ = other.seen_; }
    bool IsCurrentForOther(const BattleNews& other) const { return at_ == other.seen_; }
    void Note() { at_ = BattleNews::total; }
    bool IsCurrent() const { return at_ == BattleNews::total; }

private:
    uint32_t at_ = 0;
};

}  // namespace talvenor
