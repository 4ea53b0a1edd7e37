#include "battle/values/SoftCCValueType.h"

#include <algorithm>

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

    PooledList<SoftToken>& tokens = Effected[source];
    if (CanStackFromTheSameSource || tokens.empty()) {
        tokens.push_back(token);
    } else {
        tokens.front() = token;
    }
    return token;
}

float SoftCCValueType::RemoveSoft(const SoftToken& token, const Ref<Object>& source) {
    PooledList<SoftToken>* tokens = Effected.Find(source);
    if (!tokens) return 0;
    auto at = std::ranges::find(*tokens, token);
    if (at == tokens->end()) return 0;
    tokens->erase(at);
    return -(token->flatValue + token->Extra(OriginValue));
}

bool SoftCCValueType::RemoveSoft(const Ref<Object>& source) {
    PooledList<SoftToken>* tokens = Effected.Find(source);
    if (tokens) tokens->clear();
    return tokens;
}

bool SoftCCValueType::IsExists(const SoftToken& token, const Ref<Object>& source) const {
    const PooledList<SoftToken>* tokens = Effected.Find(source);
    return tokens && std::ranges::find(*tokens, token) != tokens->end();
}

float SoftCCValueType::Calculate() const {
    float total = 0;
    for (const auto& [source, tokens] : Effected)
        for (const SoftToken& token : tokens)
            if (!token->IsCompleted()) total += token->Extra(OriginValue);
    return total;
}

void SoftCCValueType::Advance(float deltaTime) {
    // Nobody can take back an expired token that only this list holds, or start it again.
    const auto isForgotten = [](const SoftToken& token) {
        return token->IsCompleted() && token.use_count() == 1 && !token->DoRemove;
    };
    for (auto& [source, tokens] : Effected) {
        bool hasExpired = false;
        for (const SoftToken& token : tokens) {
            if (token->IsCompleted()) {
                hasExpired = true;
                continue;
            }
            token->DoUpdate(deltaTime);
            Extra += token->Extra(OriginValue);
        }
        if (hasExpired) std::erase_if(tokens, isForgotten);
    }
}

template <class Test>
void SoftCCValueType::Cleanse(Test&& isMeant) {
    for (size_t i = 0; i < Effected.size(); ++i) {  // by index: what a removed token tells may file others
        for (size_t j = 0; j < Effected.At(i).second.size(); ++j) {
            SoftToken token = Effected.At(i).second[j];
            if (token->IsConst() || !isMeant(*token)) continue;
            token->Remove();
            token->ForceEnd();
        }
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

DESCRIBE(SoftCCValueTimer, Member<&Self::TotalTime>(), Member<&Self::percent>(), Member<&Self::flatValue>(),
         Member<&Self::DecreaseBasedOnTime>());

}  // namespace talvenor
