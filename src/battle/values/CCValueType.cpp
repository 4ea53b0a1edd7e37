#include "battle/values/CCValueType.h"

#include <algorithm>

#include "battle/values/SoftCCValueType.h"
#include "engine/describe/Describe.h"
#include "foundation/Timer.h"

namespace talvenor {

void CCValueTimer::DoCompleted() {
    if (DoTrue) {
        DoTrue();
        DoTrue.Clear();
    }
    OnCCTimerEnd(*this);
}

void CCValueType::NotifyChange() {
    if (!clock_) return;
    changeCounter_->Raise();
    clock_->statesDue = 0;
}

float CCValueType::SecondsLeft() const {
    float left = RemainTime;
    if (clock_)
        for (uint32_t at = counted_; at < clock_->steps && left > 0; ++at) left -= Timer::kStep;
    return left;
}
void CCValueType::SetSecondsLeft(float seconds) {
    RemainTime = seconds;
    if (clock_) counted_ = std::max(counted_, clock_->steps);
}
float CCValueType::Step() {
    if (!IsRunning()) return 0;
    SetSecondsLeft(SecondsLeft());
    ++counted_;
    DoUpdate(Timer::kStep);
    return RemainTime;
}

void CCValueType::ModifyCCTimer(const Ref<Object>& source, const Ref<CCharacter>& target, CCToken& token) {
    for (size_t i = 0; i < modifiers_.size(); ++i)
        if (modifiers_[i]) modifiers_[i]->Modify(source, target, token);
}

void CCValueType::RemoveModifer(const Ref<IModifyCCTimer>& modifier) {
    auto at = std::ranges::find(modifiers_, modifier);
    if (at != modifiers_.end()) modifiers_.erase(at);
}

void CCValueType::Add(CCToken token, const Ref<Object>& source, const Ref<CCharacter>& target) {
    NotifyChange();
    SetSecondsLeft(SecondsLeft());
    ModifyCCTimer(source, target, token);
    auto takeOver = [&] {
        Current = token;
        RemainTime = token->RemainTime;
        TotalTime = token->TotalTime;
    };
    if (Effected.Contains(source)) {
        if (RemainTime >= token->RemainTime && !token->IsForce) return;
        if (RemainTime < token->RemainTime) {
            if (CCToken former = Current; former && former != token && !former->IsForce)
                OnCCTimerEnd(*former);
            takeOver();
        }
    } else {
        takeOver();
    }
    Effected[source].push_back(token);
    DoTrue.AddAll(token->DoTrue);
}

void CCValueType::Remove(const CCToken& token, const Ref<Object>& source) {
    if (source.GetIdentity() == kNobody || !Effected.Contains(source)) return;
    NotifyChange();
    token->OnCCTimerEnd(*token);
    if (Current == token) SetSecondsLeft(SecondsLeft() - token->RemainTime);
    PooledList<CCToken>* tokens =
        Effected.Find(source);  // looked up again: the event may have changed the map
    if (!tokens) return;
    auto at = std::ranges::find(*tokens, token);
    if (at != tokens->end()) tokens->erase(at);
}

bool CCValueType::IsForceTrue() const {
    for (const auto& [source, tokens] : Effected)
        for (const CCToken& token : tokens)
            if (token->IsForce) return true;
    return false;
}

void CCValueType::DoCompleted() {
    NotifyChange();
    CCValueTimer::DoCompleted();
    if (CCToken current = Current) current->OnCCTimerEnd(*current);
    // Drops tokens that only this list still holds: nobody can take them back any more.
    for (auto& [source, tokens] : Effected)
        std::erase_if(tokens, [](const CCToken& token) {
            return !token->IsForce && token.use_count() == 1 && !token->DoRemove;
        });
}

void CCValueType::ClearCurrentStats() {
    NotifyChange();
    CCValueTimer::Reset();
    Effected.clear();
}

void CCValueType::Reset() {
    ClearCurrentStats();
    modifiers_.clear();
}

void CCValueType::RemovePositive() {
    NotifyChange();
    for (size_t i = 0; i < Effected.size(); ++i) {
        for (size_t j = 0; j < Effected.At(i).second.size();) {
            CCToken token = Effected.At(i).second[j];
            if (token->IsConst) {
                ++j;
                continue;
            }
            token->DoRemove();
            if (i >= Effected.size()) return;  // the token's event may have cleared the state
            PooledList<CCToken>& tokens = Effected.At(i).second;
            if (j < tokens.size() && tokens[j] == token) tokens.erase(tokens.begin() + j);
        }
    }
}

bool CCValueType::IsHaveTimer(const CCToken& token, const Ref<Object>& source) const {
    const PooledList<CCToken>* tokens = Effected.Find(source);
    return tokens && std::ranges::find(*tokens, token) != tokens->end();
}

DESCRIBE(CCValueTimer, MEMBERS(TotalTime, IsForce));

}  // namespace talvenor
