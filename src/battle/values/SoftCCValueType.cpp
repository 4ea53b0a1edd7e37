#include "battle/values/SoftCCValueType.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "foundation/Timer.h"

namespace talvenor {

float SoftCCValueTimer::Time() const {
    if (!unit_ || seen_ == unit_->steps || IsEndless()) return time_;
    for (; seen_ != unit_->steps && time_ < TotalTime; ++seen_) time_ += Timer::kStep;
    seen_ = unit_->steps;
    return time_;
}

void SoftCCValueTimer::SetTime(float time) {
    time_ = time;
    if (unit_) seen_ = unit_->steps;
    TotalTime.CountChange();
}

void SoftCCValueTimer::AttachToUnit(const std::shared_ptr<UnitClock>& unit, Stat stat) {
    Time();
    unit_ = unit;
    seen_ = unit->steps;
    for (SoftNumber* number : {&TotalTime, &percent, &flatValue})
        number->SetWriteCounter(unit->writes[static_cast<size_t>(stat)]);
}

void SoftCCValueTimer::DetachFromUnit() {
    Time();
    unit_ = nullptr;
    for (SoftNumber* number : {&TotalTime, &percent, &flatValue}) number->StopCountingWrites();
}

void SoftCCValueType::RemoveModifier(const Ref<IModifySoftCCTimer>& modifier) {
    auto at = std::ranges::find(modifiers_, modifier);
    if (at != modifiers_.end()) modifiers_.erase(at);
}

SoftToken SoftCCValueType::AddSoft(SoftToken token, const Ref<Object>& source, const Ref<CCharacter>& target,
                                   const std::shared_ptr<UnitClock>& clock, Stat stat) {
    for (size_t i = 0; i < modifiers_.size(); ++i)
        if (modifiers_[i]) modifiers_[i]->Modify(source, target, token);

    Forget();
    totalValidUntil_ = 0;
    clock_ = clock.get();
    uint32_t& writes = clock->writes[static_cast<size_t>(stat)];
    writes_ = &writes;
    OriginValue.SetWriteCounter(writes);
    token->AttachToUnit(clock, stat);
    const Identity id = source.GetIdentity();
    const auto first = std::ranges::find(changes_, id, &Change::source);
    if (first == changes_.end()) {
        changes_.push_back({id, token});
    } else if (!first->token || !CanStackFromTheSameSource) {
        if (first->token && first->token != token) first->token->DetachFromUnit();
        first->token = token;
    } else {
        const auto next =
            std::find_if(first, changes_.end(), [&](const Change& change) { return change.source != id; });
        changes_.insert(next, {id, token});
    }
    return token;
}

void SoftCCValueType::TakeOut(size_t place) {
    totalValidUntil_ = 0;
    if (changes_[place].token) changes_[place].token->DetachFromUnit();
    const auto isOfSame = [&](size_t other) {
        return other < changes_.size() && changes_[other].source == changes_[place].source;
    };
    if (isOfSame(place - 1) || isOfSame(place + 1)) {
        changes_.erase(changes_.begin() + static_cast<std::ptrdiff_t>(place));
    } else {
        changes_[place].token = nullptr;
    }
}

/// Drops expired tokens that only this list still holds: nobody can take them back or restart them.
void SoftCCValueType::Forget() {
    for (size_t i = changes_.size(); i-- > 0;) {
        const SoftToken& token = changes_[i].token;
        if (token && token->IsCompleted() && token.use_count() == 1 && !token->DoRemove) TakeOut(i);
    }
}

SoftCCValueType::Changes::const_iterator SoftCCValueType::Find(const SoftToken& token,
                                                               Identity source) const {
    return std::ranges::find_if(
        changes_, [&](const Change& change) { return change.token == token && change.source == source; });
}

void SoftCCValueType::RemoveSoft(const SoftToken& token, const Ref<Object>& source) {
    const auto at = Find(token, source.GetIdentity());
    if (token && at != changes_.end()) TakeOut(at - changes_.begin());
}

bool SoftCCValueType::IsExists(const SoftToken& token, const Ref<Object>& source) const {
    return token && Find(token, source.GetIdentity()) != changes_.end();
}

float SoftCCValueType::Sum() const {
    constexpr float kStepsInSecond = 59;  // one less than 60: the sum of many steps has rounding errors
    float total = 0, steady = TimerConstant::TIME_BATTLE;
    for (const Change& change : changes_) {
        const SoftCCValueTimer* const token = change.token.get();
        if (!token) continue;
        const float left = token->SecondsLeft();
        if (left <= 0) continue;
        total += token->Extra(OriginValue);
        steady = token->DecreaseBasedOnTime ? 0 : std::min(steady, left);
    }
    summedAt_ = *writes_;
    totalValidUntil_ = clock_->steps + static_cast<uint32_t>(steady * kStepsInSecond);
    return total_ = total;
}

template <class Test>
void SoftCCValueType::Cleanse(Test&& isMeant) {
    for (size_t i = 0; i < changes_.size(); ++i) {  // by index: events of removed tokens may add others
        const SoftToken token = changes_[i].token;
        if (!token || token->IsConst() || !isMeant(*token)) continue;
        token->Remove();
        token->ForceEnd();
    }
}

void SoftCCValueType::RemovePositive() {
    Cleanse([](const SoftCCValueTimer& t) {
        return t.percent > 0 || t.flatValue > 0 || t.kind == SoftCCValueTimer::Kind::Buff;
    });
}

void SoftCCValueType::RemoveNegative() {
    Cleanse([](const SoftCCValueTimer& t) {
        return t.percent < 0 || t.flatValue < 0 || t.kind == SoftCCValueTimer::Kind::Debuff;
    });
}

DESCRIBE(SoftCCValueTimer, MEMBERS(TotalTime, percent, flatValue, DecreaseBasedOnTime));

}  // namespace talvenor
