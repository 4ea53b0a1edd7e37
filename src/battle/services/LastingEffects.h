#pragma once

#include <memory>
#include <typeinfo>
#include <vector>

#include "battle/skills/Action.h"
#include "engine/core/Pooled.h"

namespace talvenor {

/// An effect that a skill leaves on a unit, where it works on its own for a while. Most skills have a
/// template in their asset, and give every victim a copy. All copies share what the template refers to.
template <class Family>
class LastingEffect : public Object {
public:
    Ref<IAbilityExecuter> owner;
    Ref<ICharacter> victim;

    virtual std::shared_ptr<Family> DeepCopy() const = 0;
    /// Returns a negative number if this effect is weaker than the other one.
    virtual float CompareTo(Family& other) = 0;
    virtual void DoApply() {}    // called when it begins on the victim
    virtual void ReApply() = 0;  // called when an equal effect is applied
    virtual void Release() {}    // called when it is removed or replaced
};

/// Implements DeepCopy for a class of effects: `class BleedBurned : public Copied<BleedBurned, BaseBurned>`.
template <class T, class Base>
class Copied : public Base {
public:
    using Base::Base;
    auto DeepCopy() const -> decltype(static_cast<const Base*>(this)->DeepCopy()) override {
        return MakePooled<T>(static_cast<const T&>(*this));
    }
};

/// All effects of one family in this battle. A unit carries one of each class: a stronger effect replaces it,
/// and a weaker one does nothing.
template <class Effect>
class LastingEffects {
public:
    using Record = std::shared_ptr<Effect>;

    static void Apply(KSkill::Caster caster, const Characters& targets, const Effect& original) {
        for (size_t i = 0; i < targets.size(); ++i) Apply(caster, targets[i], original.DeepCopy());
    }
    static void Apply(KSkill::Caster caster, const Ref<ICharacter>& victim, const Record& effect) {
        effect->owner = caster;
        effect->victim = victim;
        Apply(effect);
    }
    static void Apply(const Record& effect) {
        if (!effect->victim) return;
        for (size_t i = 0; i < all_.size(); ++i) {
            const Record live = all_[i];
            if (live->victim != effect->victim || typeid(*live) != typeid(*effect)) continue;
            const float difference = live == effect ? 0 : live->CompareTo(*effect);
            if (difference == 0) live->ReApply();
            if (difference < 0) {
                all_[i] = effect;
                live->Release();
                effect->DoApply();
            }
            return;
        }
        effect->DoApply();
        all_.push_back(effect);
    }
    /// Removes every effect of the family from a unit.
    static bool Remove(const Ref<ICharacter>& unit) {
        return Drop([&](Effect& effect) { return effect.victim == unit; });
    }
    static bool Remove(const Record& effect) {
        return Drop([&](Effect& other) { return &other == effect.get(); });
    }
    static const std::vector<Record>& All() { return all_; }

protected:
    /// Forgets all effects, without calling units that may be gone by now.
    static void Forget() { all_.clear(); }
    /// Visits all effects. A visited effect may end others and add new ones.
    template <class Walk>
    static void Each(Walk&& walk) {
        for (size_t i = 0; i < all_.size();) {
            const Record effect = all_[i];
            const bool stays = walk(*effect);
            if (i < all_.size() && all_[i] == effect) {
                if (stays) {
                    ++i;
                } else {
                    all_.erase(all_.begin() + static_cast<std::ptrdiff_t>(i));
                }
            }
        }
    }

private:
    template <class Test>
    static bool Drop(Test&& isMeant) {
        bool any = false;
        Each([&](Effect& effect) {
            if (!isMeant(effect)) return true;
            effect.Release();
            any = true;
            return false;
        });
        return any;
    }
    static inline std::vector<Record> all_;
};

}  // namespace talvenor
