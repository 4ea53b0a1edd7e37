#include "battle/services/HealingSystem.h"

#include <algorithm>
#include <deque>

#include "battle/services/UnitListeners.h"
#include "battle/units/CCharacter.h"
#include "battle/values/BetweenBattles.h"
#include "battle/values/CurrentWay.h"
#include "engine/core/Filtered.h"

namespace talvenor {
namespace {

UnitListeners<IHealListen> healListeners;
CurrentWay<TheWayHealing> wayToHeal;
const ClearedBetweenBattles<&HealingSystem::ClearALl> clearedHealing;

/// The amounts of the running heal. A heal may set off another one, which gets a list of its own.
class Amounts {
public:
    Amounts() : list_(Lists()[depth_++]) { list_.clear(); }
    ~Amounts() { --depth_; }
    operator HealAmounts&() const { return list_; }

private:
    static std::deque<HealAmounts>& Lists() {
        static std::deque<HealAmounts> lists;
        if (lists.size() <= depth_) lists.emplace_back();
        return lists;
    }
    static inline size_t depth_ = 0;
    HealAmounts& list_;
};

void Give(HealAmounts& amounts, const Ref<ICharacter>& caster, const Characters& targets, float amount,
          float percentToShield) {
    for (const Ref<ICharacter>& target : targets)
        amounts.push_back(target ? target->ReceiveHp(caster, amount, percentToShield) : 0);
}

/// Tells the caster's listeners about a heal that has given HP. Skills that heal by attack damage also heal
/// 0% of the maximum HP, and the other way round.
template <class Tell>
void Notify(const HealAmounts& amounts, const Ref<ICharacter>& caster, Tell&& tell) {
    if (std::ranges::any_of(amounts, [](float hp) { return hp > 0; })) healListeners.Notify(caster, tell);
}

}  // namespace

// --- TheWayHealing

void TheWayHealing::Heal(HealAmounts& amounts, Unit caster, const Characters& targets, HealingValue value,
                         const Visitors& extra, float percentToShield) {
    Give(amounts, caster, targets, value.Accept(extra), percentToShield);
}

void TheWayHealing::HealBasedOnAnotherHp(HealAmounts& amounts, Unit caster, const Characters& targets,
                                         HealingValue value, EBuffHPType basis, bool, const Visitors& extra,
                                         float percentToShield) {
    Give(amounts, caster, targets,
         value.Accept(extra) * HealingSystem::CalculateHpReceive(caster, basis) / 100, percentToShield);
}

void TheWayHealing::DiggyHeal(HealAmounts& amounts, Unit caster, const Characters& targets,
                              HealingValue value, float percentPerHpFallen, const Visitors& extra) {
    float hp = value.Accept(extra);
    for (const Ref<ICharacter>& target : targets) {
        hp += hp * (100 - target->CurrentHpPercent()) * percentPerHpFallen;
        amounts.push_back(target->ReceiveHp(caster, hp, 0));
    }
}

// --- HealingSystem

const HealAmounts& HealingSystem::Heal(Unit caster, const Characters& targets, HealingValue value,
                                       const Visitors& extra, float percentToShield) {
    Amounts running;
    HealAmounts& amounts = running;
    wayToHeal->Heal(amounts, caster, targets, value, extra, percentToShield);
    Notify(amounts, caster,
           [&](IHealListen& l) { l.Healing_(amounts, caster, targets, value, extra, percentToShield); });
    return amounts;
}

const HealAmounts& HealingSystem::HealBasedOnAnotherHp(Unit caster, const Characters& targets,
                                                       HealingValue value, EBuffHPType basis,
                                                       bool basedOnCaster, const Visitors& extra,
                                                       float percentToShield) {
    Amounts running;
    HealAmounts& amounts = running;
    wayToHeal->HealBasedOnAnotherHp(amounts, caster, targets, value, basis, basedOnCaster, extra,
                                    percentToShield);
    Notify(amounts, caster, [&](IHealListen& l) {
        l.HealBasedOnAnotherHp_(amounts, caster, targets, value, basis, basedOnCaster, extra,
                                percentToShield);
    });
    return amounts;
}

const HealAmounts& HealingSystem::DiggyHeal(Unit caster, const Characters& targets, HealingValue value,
                                            float percentPerHpFallen, const Visitors& extra) {
    Amounts running;
    HealAmounts& amounts = running;
    wayToHeal->DiggyHeal(amounts, caster, targets, value, percentPerHpFallen, extra);
    Notify(amounts, caster, [&](IHealListen& l) { l.Healing_(amounts, caster, targets, value, extra, 0); });
    return amounts;
}

float HealingSystem::CalculateHpReceive(Unit unit, EBuffHPType basis) {
    float max = static_cast<float>(unit->MaxHP());
    switch (basis) {
        case EBuffHPType::Maximum:
            return max;
        case EBuffHPType::Lost:
            return std::max(0.0f, max - unit->CurrentHp());
        case EBuffHPType::CurrentHP:
            return unit->CurrentHpPercent();
    }
    return 0;
}

HealingValue HealingSystem::Regain(Unit unit, float amount) {
    if (!unit->IsAlive()) return 0;  // effects of a fallen unit may still hit and leech
    amount = Filtered(unit->PreReceiveHp, amount, unit, amount);
    if (amount <= 0) return 0;
    const float before = unit->CurrentHp();
    unit->SetCurrentHp(before + amount);
    return unit->CurrentHp() - before;
}

void HealingSystem::AddListener(Unit caster, const Ref<IHealListen>& listener) {
    healListeners.Listen(caster, listener);
}

void HealingSystem::RemoveListener(Unit caster, const Ref<IHealListen>& listener) {
    healListeners.Remove(caster, listener);
}

void HealingSystem::ClearALl() { healListeners.Clear(); }
void HealingSystem::SetupFunc(const Ref<TheWayHealing>& other) { wayToHeal.Set(other); }

}  // namespace talvenor
