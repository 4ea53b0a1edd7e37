#pragma once

#include <algorithm>
#include <string_view>
#include <type_traits>
#include <vector>

#include "battle/units/CCharacter.h"
#include "battle/values/TakeOutIf.h"

namespace talvenor {

/// A number of a unit that is read and written directly, by its name in skill assets, such as "AttackDamage".
struct UnitNumber {
    std::string_view name;
    float (*get)(const CCharacter&);
    void (*set)(CCharacter&, float);

    static const UnitNumber* Find(std::string_view name);
    static const UnitNumber AttackRange, PercentManaRecover;  // for use in code
};

/// Puts tokens on stats or states of units, and remembers them so that they can be taken back.
template <class Value>  // Stat or HardState
class AppliedTokens {
public:
    using Unit = const Ref<ICharacter>&;
    using Token = std::conditional_t<std::is_same_v<Value, Stat>, SoftToken, CCToken>;
    struct Entry {
        Ref<ICharacter> unit;
        Value value;
        Token token;
        Ref<Object> source;
    };

    /// Puts a token on a unit. Returns the same as CCharacter::Give.
    auto Add(Unit unit, Value value, const Token& token, const Ref<Object>& source) {
        entries_.push_back({unit, value, token, source});
        return unit->Give(value, token, source);
    }
    template <class Test>
    void TakeBackIf(Test&& isMeant) {
        TakeOutIf(entries_, isMeant, [](const Entry& entry) {
            if (entry.unit) entry.unit->TakeBack(entry.value, entry.token, entry.source);
        });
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

/// Changes numbers of units, and remembers the last change of each. To take it back, it subtracts the change,
/// so that changes by others stay.
class ChangedNumbers {
public:
    using Unit = const Ref<ICharacter>&;

    /// Changes a number by a flat amount and by a percentage of its current value.
    void Add(Unit unit, const UnitNumber& number, float flat, float percent = 0);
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
