#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

#include "battle/units/CCharacter.h"

namespace talvenor {

/// The stats and states of a unit by the names that skill assets use for them.

/// A stat that takes timed changes: "ModifyAttackDamage".
struct SoftStat {
    using Token = SoftToken;
    using Change = float (CCharacter::*)(const SoftToken&, const Ref<Object>& source);
    std::string_view name;
    Change add, remove;

    static const SoftStat* Find(std::string_view name);
};

/// A state that holds for a while: "Stun".
struct HardState {
    using Token = CCToken;
    using Change = void (CCharacter::*)(const CCToken&, const Ref<Object>& source);
    std::string_view name;
    Change add, remove;

    static const HardState* Find(std::string_view name);
};

/// A number that is read and written at once: "AttackDamage".
struct UnitNumber {
    std::string_view name;
    float (*get)(const CCharacter&);
    void (*set)(CCharacter&, float);

    static const UnitNumber* Find(std::string_view name);
};

/// The tokens that an action has put on stats or states of units, each under its source, until it takes them
/// back or lets them run out.
template <class Value>
class Placed {
public:
    using Unit = const Ref<ICharacter>&;
    using Token = typename Value::Token;
    struct Entry {
        Ref<ICharacter> unit;
        const Value* value;
        Token token;
        Ref<Object> source;
    };

    /// Answers what the unit's operation does: by how much a stat changes.
    auto Add(Unit unit, const Value& value, const Token& token, const Ref<Object>& source) {
        entries_.push_back({unit, &value, token, source});
        return (unit.Get()->*value.add)(token, source);
    }
    /// By index: what ends with a token may ask this action to take back others.
    template <class Test>
    void TakeBackIf(Test&& isMeant) {
        for (size_t i = 0; i < entries_.size();) {
            if (!isMeant(entries_[i])) {
                ++i;
                continue;
            }
            const Entry entry = std::move(entries_[i]);
            entries_.erase(entries_.begin() + static_cast<std::ptrdiff_t>(i));
            if (entry.unit) (entry.unit.Get()->*entry.value->remove)(entry.token, entry.source);
        }
    }
    void TakeBack(Unit unit) {
        TakeBackIf([unit = Ref(unit)](const Entry& entry) { return entry.unit == unit; });
    }
    void TakeBackAll() {
        TakeBackIf([](const Entry&) { return true; });
    }
    template <class Test>
    void ForgetIf(Test&& isMeant) {
        std::erase_if(entries_, isMeant);
    }
    void ForgetAll() { entries_.clear(); }

    bool Holds(Unit unit) const {
        return std::ranges::any_of(entries_, [&](const Entry& entry) { return entry.unit == unit; });
    }
    const PooledList<Entry>& Entries() const { return entries_; }

private:
    PooledList<Entry> entries_;
};

/// The numbers of units that an action has changed. It remembers its last change of each, and takes off just
/// that: whatever else has changed the number stays.
class ChangedNumbers {
public:
    using Unit = const Ref<ICharacter>&;

    /// By a flat amount and a percent of what the number is now.
    void Add(Unit unit, std::string_view name, float flat, float percent = 0);
    void TakeBack(Unit unit);
    void TakeBackAll();
    void ForgetAll() { changes_.clear(); }

private:
    struct Change {
        Ref<ICharacter> unit;
        const UnitNumber* number;
        float by;
    };
    void TakeBackAt(size_t place);
    std::vector<Change> changes_;
};

}  // namespace talvenor
