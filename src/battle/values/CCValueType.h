#pragma once

#include <memory>
#include <vector>

#include "battle/values/ChangeCounter.h"
#include "engine/core/Event.h"
#include "engine/core/Pooled.h"
#include "engine/core/Ref.h"
#include "engine/values/Map.h"

namespace talvenor {

class CCharacter;
struct UnitClock;

/// A countdown that holds a state of a unit, such as a stun of two seconds, or an immunity for the whole
/// battle.
class CCValueTimer {
public:
    CCValueTimer() = default;
    explicit CCValueTimer(float totalTime, bool isForce = false)
        : TotalTime(totalTime), RemainTime(totalTime), IsForce(isForce) {}
    CCValueTimer(const CCValueTimer&) = default;
    virtual ~CCValueTimer() = default;

    float TotalTime = 0;
    float RemainTime = 0;
    bool IsForce = false;  // holds even when its time is over
    bool IsConst = false;  // RemovePositive leaves it
    Event<void()> DoTrue;  // runs at most once, mostly when the state's time is up
    Event<void(CCValueTimer&)> OnCCTimerEnd;
    Event<void()> DoRemove;  // raised when RemovePositive removes it

    virtual bool IsTrue() { return RemainTime > 0 || IsForce; }
    bool IsCompleted() const { return RemainTime <= 0 && !IsForce; }
    void DoUpdate(float deltaTime) {
        if (RemainTime > 0 && (RemainTime -= deltaTime) <= 0) Completed();
    }
    virtual void DoCompleted();
    void Completed() {
        RemainTime = 0;
        DoCompleted();
    }
    virtual void Reset() {
        IsForce = false;
        RemainTime = 0;
    }
    void ResetTimer() { RemainTime = TotalTime; }
    /// Lengthen the countdown by a share of itself, or by seconds.
    void IncreaseTimer(float fraction) {
        TotalTime += TotalTime * fraction;
        RemainTime += RemainTime * fraction;
    }
    void IncreaseFlatTime(float seconds) {
        TotalTime += seconds;
        RemainTime += seconds;
    }
};

using CCToken = std::shared_ptr<CCValueTimer>;

/// A token that stays when a cleanse removes positive states.
class CCConst_ : public CCValueTimer {
public:
    explicit CCConst_(float time = 0, bool isForce = false) : CCValueTimer(time, isForce) { IsConst = true; }
};

/// Is told of every token that reaches a state it is registered with, and can change the token.
class IModifyCCTimer {
public:
    virtual ~IModifyCCTimer() = default;
    virtual void Modify(const Ref<Object>& source, const Ref<CCharacter>& target, CCToken& token) = 0;
};

/// One state of one unit. It holds while its countdown runs or any of its tokens is forced.
/// A token takes the countdown over when its source is new, or when it lasts longer.
/// The time left is worked out from the unit's steps.
class CCValueType : public CCValueTimer {
public:
    /// Connects the state to a unit. Its time passes with the unit's steps, and its changes raise the unit's
    /// ChangeCounter.
    void AttachTo(ChangeCounter& changeCounter, UnitClock& clock) {
        changeCounter_ = &changeCounter, clock_ = &clock;
    }
    bool IsRunning() const { return RemainTime > 0; }
    float SecondsLeft() const;
    void SetSecondsLeft(float seconds);
    /// Called in a step of the unit, before the clock counts that step. Returns the seconds left.
    float Step();

    void Add(CCToken token, const Ref<Object>& source, const Ref<CCharacter>& target);
    /// Takes a token back. If it was the token that is counted down, the state ends, unless another one is
    /// forced.
    void Remove(const CCToken& token, const Ref<Object>& source);

    bool IsTrue() override {
        IsForce = !Effected.empty() && IsForceTrue();
        return IsForce || RemainTime > 0;
    }
    bool IsForceTrue() const;
    void DoCompleted() override;
    void Reset() override;
    /// Ends the state at once, without raising its events. Modifiers stay registered.
    void ClearCurrentStats();
    void RemovePositive();
    bool IsHaveTimer(const CCToken& token, const Ref<Object>& source) const;
    const CCToken& GetCCValueTimer() const { return Current; }

    void AddModifier(const Ref<IModifyCCTimer>& modifier) { modifiers_.push_back(modifier); }
    void RemoveModifer(const Ref<IModifyCCTimer>& modifier);
    void ModifyCCTimer(const Ref<Object>& source, const Ref<CCharacter>& target, CCToken& token);

    PooledMap<Ref<Object>, PooledList<CCToken>> Effected;
    CCToken Current;

private:
    using CCValueTimer::RemainTime;  // as of `counted_`
    void NotifyChange();

    ChangeCounter* changeCounter_ = nullptr;
    UnitClock* clock_ = nullptr;
    uint32_t counted_ = 0;  // the unit's steps that `RemainTime` includes
    std::vector<Ref<IModifyCCTimer>> modifiers_;
};

/// The state of a petrified unit. `RemoveMaterials` takes the stone look off its model.
class StoneType : public CCValueType {
public:
    Event<void()> RemoveMaterials;

    void DoCompleted() override {
        CCValueType::DoCompleted();
        RemoveMaterials();
    }
};

}  // namespace talvenor
