#pragma once

#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Pooled.h"
#include "engine/core/Ref.h"

namespace talvenor {

class CCharacter;

/// How far something is that lasts a while.
class CCProgress {
public:
    float currentTime = 0;
    float TotalTime = 0;

    /// 1 for what has no length: it is over from the start.
    float Progress() const { return TotalTime == 0 ? 1 : currentTime / TotalTime; }
    bool IsCompleted() const { return currentTime >= TotalTime; }
    void DoUpdate(float deltaTime) {
        if (!IsCompleted()) currentTime += deltaTime;
    }
    void ForceEnd() { currentTime = TotalTime; }
    void ResetTimer() { currentTime = 0; }
};

/// A change of one stat for a while. Who makes it keeps it, hands it to the unit's DoModify... operation and
/// takes it back with the matching Remove... under the same source.
class SoftCCValueTimer : public CCProgress {
public:
    /// What cleanses and resistances make of it; the subclasses below only choose this.
    enum class Kind : uint8_t { Plain, Buff, Debuff, BuffConst, DebuffConst };

    Kind kind = Kind::Plain;
    bool DecreaseBasedOnTime = false;  // fades to nothing over its time
    float percent = 0;                 // of the stat's base value
    float flatValue = 0;
    Event<void()> DoRemove;  // a cleanse took it away

    SoftCCValueTimer() = default;
    SoftCCValueTimer(float totalTime, float percent, float flatValue, bool decreaseBasedOnTime = false,
                     Kind kind = Kind::Plain)
        : kind(kind), DecreaseBasedOnTime(decreaseBasedOnTime), percent(percent), flatValue(flatValue) {
        TotalTime = totalTime;
    }
    /// The values of another token, with all its time before it.
    SoftCCValueTimer(const SoftCCValueTimer& other, Kind kind)
        : SoftCCValueTimer(other.TotalTime, other.percent, other.flatValue, other.DecreaseBasedOnTime, kind) {
    }

    /// What it adds to a stat of that base value.
    float Extra(float base) const {
        float value = flatValue + percent / 100 * base;
        return DecreaseBasedOnTime ? value * (1 - Progress()) : value;
    }
    void Remove() { DoRemove(); }

    bool IsConst() const { return kind == Kind::BuffConst || kind == Kind::DebuffConst; }
    bool IsBuff() const {
        return kind == Kind::Buff || kind == Kind::BuffConst ||
               (kind != Kind::DebuffConst && flatValue + percent > 0);
    }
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
/// A buff that a cleanse takes away, and a debuff.
using BuffTimer_ = SoftCCValueTimerOf<SoftCCValueTimer::Kind::Buff>;
using DebuffTimer_ = SoftCCValueTimerOf<SoftCCValueTimer::Kind::Debuff>;
/// Those that stay: no cleanse and no resistance touches them.
using BuffConst_ = SoftCCValueTimerOf<SoftCCValueTimer::Kind::BuffConst>;
using DeBuffConst_ = SoftCCValueTimerOf<SoftCCValueTimer::Kind::DebuffConst>;

/// Changes every token that reaches a stat it is registered with.
class IModifySoftCCTimer {
public:
    virtual ~IModifySoftCCTimer() = default;
    virtual void Modify(const Ref<Object>& source, const Ref<CCharacter>& target, SoftToken& token) = 0;
};

/// All changes of one stat of one unit, by who made them. Expired tokens stay listed until they are taken
/// back.
class SoftCCValueType {
public:
    SoftCCValueType() = default;
    explicit SoftCCValueType(float originValue, bool canStackFromTheSameSource = true)
        : OriginValue(originValue), CanStackFromTheSameSource(canStackFromTheSameSource), exists_(true) {}

    /// False for the stats of a unit that has not been set up for a battle.
    explicit operator bool() const { return exists_; }

    float OriginValue = 0;  // what a percent is of
    float Extra = 0;        // the total as of the last DoUpdate
    bool CanStackFromTheSameSource = true;

    void AddModifier(const Ref<IModifySoftCCTimer>& modifier) { modifiers_.push_back(modifier); }
    void RemoveModifier(const Ref<IModifySoftCCTimer>& modifier);

    /// Files a token as the modifiers make it, and answers that one.
    SoftToken AddSoft(SoftToken token, const Ref<Object>& source, const Ref<CCharacter>& target);
    /// Takes a token back; answers minus what it stood for, the flat part twice, or 0 when it is not there.
    float RemoveSoft(const SoftToken& token, const Ref<Object>& source);
    bool RemoveSoft(const Ref<Object>& source);
    void RemoveAll() { changes_.clear(); }
    bool IsExists(const SoftToken& token, const Ref<Object>& source) const;

    /// The total at this moment.
    float Calculate() const;
    /// A step for the time of its tokens. Answers whether it needs another one: some may run out, or begin
    /// anew.
    bool Advance(float deltaTime);
    /// The same for stats that are asked for their total as of the last step.
    void DoUpdate(float deltaTime);
    float WorkingData() const { return OriginValue + Extra; }

    void RemovePositive();
    void RemoveNegative();

private:
    /// The tokens of a source lie side by side. It keeps its place when it has none any more, since the order
    /// of a sum decides its last digit.
    struct Change {
        Identity source;
        SoftToken token;
    };
    using Changes = PooledList<Change>;

    Changes::const_iterator Find(const SoftToken& token, Identity source) const;
    void TakeOut(size_t place);
    void Forget();
    template <class Test>
    void Cleanse(Test&& isMeant);

    Changes changes_;
    std::vector<Ref<IModifySoftCCTimer>> modifiers_;
    bool exists_ = false;
};

}  // namespace talvenor
