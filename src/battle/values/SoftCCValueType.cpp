#include "battle/values/SoftCCValueType.h"

#include <algorithm>

#include "battle/values/SkillValues.h"
#include "engine/describe/Describe.h"

namespace talvenor {

void SoftCCValueType::RemoveModifier(const Ref<IModifySoftCCTimer>& modifier) {
    auto at = std::ranges::find(modifiers_, modifier);
    if (at != modifiers_.end()) modifiers_.erase(at);
}

SoftToken SoftCCValueType::AddSoft(SoftToken token, const Ref<Object>& source,
                                   const Ref<CCharacter>& target) {
    for (size_t i = 0; i < modifiers_.size(); ++i)
        if (modifiers_[i]) modifiers_[i]->Modify(source, target, token);

    Forget();
    const Identity id = source.GetIdentity();
    const auto first = std::ranges::find(changes_, id, &Change::source);
    if (first == changes_.end()) {
        changes_.push_back({id, token});
    } else if (!first->token || !CanStackFromTheSameSource) {
        first->token = token;
    } else {
        const auto next =
            std::find_if(first, changes_.end(), [&](const Change& change) { return change.source != id; });
        changes_.insert(next, {id, token});
    }
    return token;
}

void SoftCCValueType::TakeOut(size_t place) {
    const auto isOfSame = [&](size_t other) {
        return other < changes_.size() && changes_[other].source == changes_[place].source;
    };
    if (isOfSame(place - 1) || isOfSame(place + 1)) {
        changes_.erase(changes_.begin() + static_cast<std::ptrdiff_t>(place));
    } else {
        changes_[place].token = nullptr;
    }
}

/// Nobody can take back an expired token that only this list holds, or start it again.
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

float SoftCCValueType::RemoveSoft(const SoftToken& token, const Ref<Object>& source) {
    const auto at = Find(token, source.GetIdentity());
    if (!token || at == changes_.end()) return 0;
    const float value = -(token->flatValue + token->Extra(OriginValue));
    TakeOut(at - changes_.begin());
    return value;
}

bool SoftCCValueType::RemoveSoft(const Ref<Object>& source) {
    bool isKnown = false;
    for (size_t i = changes_.size(); i-- > 0;) {
        if (changes_[i].source != source.GetIdentity()) continue;
        isKnown = true;
        TakeOut(i);
    }
    return isKnown;
}

bool SoftCCValueType::IsExists(const SoftToken& token, const Ref<Object>& source) const {
    return token && Find(token, source.GetIdentity()) != changes_.end();
}

float SoftCCValueType::Calculate() const {
    float total = 0;
    for (const Change& change : changes_)
        if (change.token && !change.token->IsCompleted()) total += change.token->Extra(OriginValue);
    return total;
}

bool SoftCCValueType::Advance(float deltaTime) {
    bool hasTime = false;
    for (const Change& change : changes_) {
        SoftCCValueTimer* const token = change.token.get();
        if (!token || (token->TotalTime >= TimerConstant::TIME_BATTLE && !token->DecreaseBasedOnTime))
            continue;
        // What has run out begins anew only if its giver still knows it.
        if (token->IsCompleted() && change.token.use_count() == 1) continue;
        hasTime = true;
        token->DoUpdate(deltaTime);
    }
    return hasTime;
}

void SoftCCValueType::DoUpdate(float deltaTime) {
    Extra = 0;
    for (const Change& change : changes_) {
        SoftCCValueTimer* const token = change.token.get();
        if (!token || token->IsCompleted()) continue;
        token->DoUpdate(deltaTime);
        Extra += token->Extra(OriginValue);
    }
}

template <class Test>
void SoftCCValueType::Cleanse(Test&& isMeant) {
    for (size_t i = 0; i < changes_.size(); ++i) {  // by index: what a removed token tells may file others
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
