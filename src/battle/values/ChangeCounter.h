#pragma once

#include <cstdint>

namespace talvenor {

/// Counts the changes of a unit that decisions and target searches depend on, such as another cell, a new
/// state or its death. Until the next change, answers can be cached with ChangeStamp.
///
/// The setters of units raise it, so code that calls them needn't. Code whose cached answer depends on
/// anything else has to renew it by itself.
class ChangeCounter {
public:
    void Raise() {
        ++seen_;
        ++own_;
        ++total;
    }
    /// Counts a change that only the unit's own decisions depend on, such as another target or the end of a
    /// skill.
    void RaiseForOwnDecisions() { ++own_; }
    /// Counts what Raise counts, for all units together. Movements count only here, because cached decisions
    /// only depend on cells.
    static uint32_t& Total() { return total; }

private:
    friend class ChangeStamp;
    uint32_t seen_ = 1, own_ = 1;
    static inline uint32_t total = 1;
};

/// Remembers when an answer was cached, and tells whether anything has changed since: for the unit that asks,
/// for another one, or for any.
class ChangeStamp {
public:
    void Note(const ChangeCounter& own) { at_ = own.own_; }
    bool IsCurrent(const ChangeCounter& own) const { return at_ == own.own_; }
    void NoteOther(const ChangeCounter& other) { at_ = other.seen_; }
    bool IsCurrentForOther(const ChangeCounter& other) const { return at_ == other.seen_; }
    void Note() { at_ = ChangeCounter::total; }
    bool IsCurrent() const { return at_ == ChangeCounter::total; }

private:
    uint32_t at_ = 0;
};

}  // namespace talvenor
