#pragma once

#include "battle/values/DamageType.h"
#include "engine/core/Pooled.h"
#include "engine/core/Ref.h"

namespace talvenor {

class IVisitor;

/// The objects that may raise the numbers of a skill while it acts, such as the caster's skill power.
using Visitors = PooledList<Ref<IVisitor>>;

/// A number of a skill that visitors may raise. Each kind of number asks the visitors for its own extra, so
/// one list serves all numbers of a skill. The extras are added up, and don't raise each other.
template <class Kind, class T>
struct KObjectSerilized {
    T value_ = 0;

    KObjectSerilized() = default;
    KObjectSerilized(T value) : value_(value) {}
    operator T() const { return value_; }

    float Accept(const Visitors& visitors) const;
    float AcceptWithData(const Visitors& visitors, const Ref<Object>& data) const;
};

/// The kinds of numbers: FlatValue for percents, factors and flat amounts, TimerValue for durations, and so
/// on. No skill has a CCValue yet.
struct FlatValue : KObjectSerilized<FlatValue, float> {
    using KObjectSerilized::KObjectSerilized;
};
struct TimerValue : KObjectSerilized<TimerValue, float> {
    using KObjectSerilized::KObjectSerilized;
};
struct CCValue : KObjectSerilized<CCValue, float> {
    using KObjectSerilized::KObjectSerilized;
};
struct HealingValue : KObjectSerilized<HealingValue, float> {
    using KObjectSerilized::KObjectSerilized;
};
struct ShieldValue : KObjectSerilized<ShieldValue, float> {
    using KObjectSerilized::KObjectSerilized;
};

/// An integer that visitors can't raise.
struct StackValue {
    int value_ = 0;
    StackValue() = default;
    StackValue(int value) : value_(value) {}
    operator int() const { return value_; }
};

/// One damage amount under calculation. Handlers, listeners, shields and resistances change it on its way.
struct DamagedHasVistior : KObjectSerilized<DamagedHasVistior, float> {
    bool IsCritical = false;
    DamageType TypeOfDamaged = DamageType::Magical;

    DamagedHasVistior() = default;
    DamagedHasVistior(float amount, DamageType type = DamageType::Magical)
        : KObjectSerilized(amount), TypeOfDamaged(type) {}
    explicit DamagedHasVistior(DamageType type) : TypeOfDamaged(type) {}
};

/// Adds an extra to the kinds of numbers that it knows, and nothing to the others.
class IVisitor : public Object {
public:
    virtual float CalculateExtra(const FlatValue&) { return 0; }
    virtual float CalculateExtra(const HealingValue&) { return 0; }
    virtual float CalculateExtra(const CCValue&) { return 0; }
    virtual float CalculateExtra(const TimerValue&) { return 0; }
    virtual float CalculateExtra(DamagedHasVistior&) { return 0; }
    virtual float CalculateExtra(const ShieldValue&) { return 0; }
    virtual float CalculateExtraWithData(const FlatValue&, const Ref<Object>&) { return 0; }
    virtual float CalculateExtraWithData(const HealingValue&, const Ref<Object>&) { return 0; }
    virtual float CalculateExtraWithData(const CCValue&, const Ref<Object>&) { return 0; }
    virtual float CalculateExtraWithData(const TimerValue&, const Ref<Object>&) { return 0; }
    virtual float CalculateExtraWithData(DamagedHasVistior&, const Ref<Object>&) { return 0; }
    virtual float CalculateExtraWithData(const ShieldValue&, const Ref<Object>&) { return 0; }
};

/// The base of all visitors.
class ExtraNormalize : public IVisitor {
public:
    float factor = 0;         // multiplies the raised number; 1 changes nothing
    float flat = 0;           // is added to the result
    float normalizeTime = 0;  // how much of the factor counts: 1 is all of it

    float Result(float x) const { return flat + normalizeTime * ((factor - 1) * x); }
    void EndNormalize() { normalizeTime = 1; }
};

class DamageNormalize : public ExtraNormalize {
public:
    float CalculateExtra(const FlatValue& x) override { return Result(x); }
    float CalculateExtra(DamagedHasVistior& x) override { return Result(x); }
};
class HealingNormalize : public ExtraNormalize {
public:
    float CalculateExtra(const HealingValue& x) override { return Result(x); }
};
class CCNormalize : public ExtraNormalize {
public:
    float CalculateExtra(const CCValue& x) override { return Result(x); }
};
class TimerNormalize : public ExtraNormalize {
public:
    float CalculateExtra(const TimerValue& x) override { return Result(x); }
};
class DefenseNormalize : public ExtraNormalize {};

/// Raises a number when a critical roll succeeds. Even a chance of 0 does so once in a hundred rolls.
class CCritical : public ExtraNormalize {
public:
    float PercentCrit = 0;

    float CalculateExtra(const FlatValue& x) override { return Roll() ? Result(x) : 0; }
    float CalculateExtra(DamagedHasVistior& x) override;

private:
    bool Roll() const;
};

/// The skill power that a source gives a unit.
class UpgradePowerSpell : public Object {
public:
    DamageNormalize modifierDamaged;
    CCNormalize modifierCCTimer;
    CCritical canCritical;

    UpgradePowerSpell() = default;
    /// A new copy always applies its full factors. An assignment copies them as they are.
    UpgradePowerSpell(const UpgradePowerSpell& other);
    UpgradePowerSpell& operator=(const UpgradePowerSpell& other);

    const Visitors& Modifier();
    void UpdateFactor(float factor) { modifierDamaged.factor = modifierCCTimer.factor = factor; }
    /// Returns the difference of their factor sums, rounded up, or 1 without `other`.
    int CompareTo(const UpgradePowerSpell* other) const;

private:
    Visitors modifier_;
};

struct TimerConstant {
    static constexpr float TIME_BATTLE = 9999;             // lasts the whole battle
    static constexpr float TIME_HERO_DEATH_GOTOHAVEN = 4;  // until a fallen hero's body is hidden
};

}  // namespace talvenor
