#pragma once

#include <array>
#include <memory>
#include <vector>

#include "battle/values/SkillValues.h"
#include "battle/values/Stat.h"
#include "engine/core/Event.h"
#include "engine/core/Pooled.h"
#include "engine/core/Ref.h"
#include "engine/describe/TypeOf.h"

namespace talvenor {

class CCharacter;

/// The progress of something that lasts a while.
class CCProgress {
public:
    float currentTime = 0;
    float TotalTime = 0;

    /// Returns the share of its time that is over. Without a length, it is 1 from the start.
    float Progress() const { return TotalTime == 0 ? 1 : currentTime / TotalTime; }
    bool IsCompleted() const { return currentTime >= TotalTime; }
    void DoUpdate(float deltaTime) {
        if (!IsCompleted()) currentTime += deltaTime;
    }
    void ForceEnd() { currentTime = TotalTime; }
    void ResetTimer() { currentTime = 0; }
};

/// The clock for the stats and states of a unit. It may outlive the unit.
struct UnitClock {
    uint32_t steps = 0;      // that the unit has taken
    uint32_t statesDue = 0;  // the first step in which a state may end
    std::array<uint32_t, kStats>
        writes{};  // counts the changes of each stat's numbers, because they make its cached sum invalid
};

/// A number in the sum of a stat. It counts its changes, because the maker of a token may change it at any
/// time.
class SoftNumber {
public:
    SoftNumber(float value = 0) : value_(value) {}
    SoftNumber(const SoftNumber& other) : value_(other.value_) {}
    SoftNumber& operator=(const SoftNumber& other) {
        if (value_ != other.value_) CountChange();
        value_ = other.value_;
        return *this;
    }
    SoftNumber& operator+=(float by) { return *this = value_ + by; }
    SoftNumber& operator-=(float by) { return *this = value_ - by; }
    SoftNumber& operator*=(float by) { return *this = value_ * by; }
    operator float() const { return value_; }

    /// Sets the counter that grows with each change.
    void SetWriteCounter(uint32_t& writes) { writes_ = &writes; }
    void StopCountingWrites() { writes_ = &uncounted; }
    void CountChange() { ++*writes_; }

private:
    static inline uint32_t uncounted = 0;

    float value_;
    uint32_t* writes_ = &uncounted;
};
template <>
struct TypeOf<SoftNumber> {
    static constexpr const Type& value = TypeOf<float>::value;
};

/// A temporary change of one stat. Its creator registers this token with the unit's stat under a source, and
/// needs both to take it back.
class SoftCCValueTimer {
public:
    /// Affects what cleanses and resistances do to it. The subclasses below only choose this.
    enum class Kind : uint8_t { Plain, Buff, Debuff, BuffConst, DebuffConst };

    Kind kind = Kind::Plain;
    bool DecreaseBasedOnTime = false;  // fades to nothing over its time
    SoftNumber TotalTime;
    SoftNumber percent;  // of the stat's base value
    SoftNumber flatValue;
    Event<void()> DoRemove;  // raised when a cleanse removes it

    SoftCCValueTimer() = default;
    SoftCCValueTimer(float totalTime, float percent, float flatValue, bool decreaseBasedOnTime = false,
                     Kind kind = Kind::Plain)
        : kind(kind),
          DecreaseBasedOnTime(decreaseBasedOnTime),
          TotalTime(totalTime),
          percent(percent),
          flatValue(flatValue) {}
    /// Copies the values of another token, with its full time left.
    SoftCCValueTimer(const SoftCCValueTimer& other, Kind kind)
        : SoftCCValueTimer(other.TotalTime, other.percent, other.flatValue, other.DecreaseBasedOnTime, kind) {
    }

    /// Returns what the token adds to a stat with this base value.
    float Extra(float base) const {
        float value = flatValue + percent / 100 * base;
        return DecreaseBasedOnTime ? value * (1 - Progress()) : value;
    }
    void Remove() { DoRemove(); }

    /// Returns the share of its time that is over. Without a length, it is 1 from the start.
    float Progress() const { return TotalTime == 0 ? 1 : Time() / TotalTime; }
    float SecondsLeft() const { return TotalTime - Time(); }
    bool IsCompleted() const { return SecondsLeft() <= 0; }
    void ForceEnd() { SetTime(TotalTime); }
    void ResetTimer() { SetTime(0); }
    /// Lengthens the time that is left. Does nothing if the token is over or was resisted.
    void Prolong(float seconds) {
        if (!IsCompleted()) SetTime(Time() - seconds);
    }
    /// Lets its time pass with the steps of the unit whose stat it changes.
    void AttachToUnit(const std::shared_ptr<UnitClock>& unit, Stat stat);
    void DetachFromUnit();

    bool IsConst() const { return kind == Kind::BuffConst || kind == Kind::DebuffConst; }
    bool IsBuff() const {
        return kind == Kind::Buff || kind == Kind::BuffConst ||
               (kind != Kind::DebuffConst && flatValue + percent > 0);
    }

private:
    bool IsEndless() const { return TotalTime >= TimerConstant::TIME_BATTLE && !DecreaseBasedOnTime; }
    float Time() const;
    void SetTime(float time);

    std::shared_ptr<UnitClock> unit_;
    mutable uint32_t seen_ = 0;  // the unit's steps that `time_` includes
    mutable float time_ = 0;
};

using SoftToken = std::shared_ptr<SoftCCValueTimer>;

template <SoftCCValueTimer::Kind K>
class SoftCCValueTimerOf : public SoftCCValueTimer {
public:
    SoftCCValueTimerOf() { kind = K; }
    SoftCCValueTimerOf(float totalTime, float percent, float flatValue, bool decreaseBasedOnTime = false)
        : SoftCCValueTimer(totalTime, percent, flatValue, decreaseBasedOnTime, K) {}
    explicit SoftCCValueTimerOf(const SoftCCValueTimer& other) : SoftCCValueTimer(other, K) {}
};
/// Buffs and debuffs that a cleanse can take away.
using BuffTimer_ = SoftCCValueTimerOf<SoftCCValueTimer::Kind::Buff>;
using DebuffTimer_ = SoftCCValueTimerOf<SoftCCValueTimer::Kind::Debuff>;
/// Buffs and debuffs that no cleanse and no resistance touches.
using BuffConst_ = SoftCCValueTimerOf<SoftCCValueTimer::Kind::BuffConst>;
using DeBuffConst_ = SoftCCValueTimerOf<SoftCCValueTimer::Kind::DebuffConst>;

/// Is told of every token that reaches a stat it is registered with, and can change the token.
class IModifySoftCCTimer {
public:
    virtual ~IModifySoftCCTimer() = default;
    virtual void Modify(const Ref<Object>& source, const Ref<CCharacter>& target, SoftToken& token) = 0;
};

/// All changes of one stat of one unit, by source. Expired tokens stay listed while their makers hold them.
class SoftCCValueType {
public:
    SoftCCValueType() = default;
    explicit SoftCCValueType(float originValue, bool canStackFromTheSameSource = true)
        : OriginValue(originValue),
          CanStackFromTheSameSource(canStackFromTheSameSource),
          isInitialized_(true) {}

    /// Returns false for the stats of a unit that has not been set up for a battle.
    explicit operator bool() const { return isInitialized_; }

    SoftNumber OriginValue;  // the base value of percents
    bool CanStackFromTheSameSource = true;

    void AddModifier(const Ref<IModifySoftCCTimer>& modifier) { modifiers_.push_back(modifier); }
    void RemoveModifier(const Ref<IModifySoftCCTimer>& modifier);

    /// Lets the modifiers change a token, then adds it and returns it.
    SoftToken AddSoft(SoftToken token, const Ref<Object>& source, const Ref<CCharacter>& target,
                      const std::shared_ptr<UnitClock>& clock, Stat stat);
    void RemoveSoft(const SoftToken& token, const Ref<Object>& source);
    bool IsExists(const SoftToken& token, const Ref<Object>& source) const;

    /// Returns the total of all changes at this moment.
    float Calculate() const {
        return summedAt_ == *writes_ && clock_->steps < totalValidUntil_ ? total_ : Sum();
    }

    void RemovePositive();
    void RemoveNegative();

private:
    /// The tokens of a source lie side by side. A source without tokens keeps its place, because the order of
    /// a sum affects its rounding.
    struct Change {
        Identity source;
        SoftToken token;
    };
    using Changes = PooledList<Change>;

    float Sum() const;
    Changes::const_iterator Find(const SoftToken& token, Identity source) const;
    void TakeOut(size_t place);
    void Forget();
    template <class Test>
    void Cleanse(Test&& isMeant);

    Changes changes_;
    std::vector<Ref<IModifySoftCCTimer>> modifiers_;
    bool isInitialized_ = false;

    static constexpr UnitClock kStopped{};
    const UnitClock* clock_ = &kStopped;  // the clock of the unit
    const uint32_t* writes_ = kStopped.writes.data();
    mutable float total_ = 0;
    mutable uint32_t summedAt_ = 0;         // the number of writes when `total_` was summed
    mutable uint32_t totalValidUntil_ = 0;  // the total holds until this step; 0: sum it anew
};

}  // namespace talvenor
