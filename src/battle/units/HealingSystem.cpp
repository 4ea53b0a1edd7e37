#include "battle/units/HealingSystem.h"

#include <algorithm>
#include <deque>

#include "battle/units/CCharacter.h"
#include "battle/units/UnitListeners.h"

namespace talvenor {
namespace {

UnitListeners<IHealListen> listeners;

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

}  // namespace

const HealAmounts& HealingSystem::Heal(Unit caster, const Characters& targets, HealingValue value,
                                       const Visitors& extra, float percentToShield) {
    Amounts running;
    HealAmounts& amounts = running;
    Give(amounts, caster, targets, value.Accept(extra), percentToShield);
    listeners.Notify(
        caster, [&](IHealListen& l) { l.Healing_(amounts, caster, targets, value, extra, percentToShield); });
    return amounts;
}

const HealAmounts& HealingSystem::HealBasedOnAnotherHp(Unit caster, const Characters& targets,
                                                       HealingValue value, EBuffHPType basis,
                                                       bool basedOnCaster, const Visitors& extra,
                                                       float percentToShield) {
    Amounts running;
    HealAmounts& amounts = running;
    Give(amounts, caster, targets, value.Accept(extra) * CalculateHpReceive(caster, basis) / 100,
         percentToShield);
    listeners.Notify(caster, [&](IHealListen& l) {
        l.HealBasedOnAnotherHp_(amounts, caster, targets, value, basis, basedOnCaster, extra,
                                percentToShield);
    });
    return amounts;
}

const HealAmounts& HealingSystem::DiggyHeal(Unit caster, const Characters& targets, HealingValue value,
                                            float percentPerHpFallen, const Visitors& extra) {
    float hp = value.Accept(extra);
    Amounts running;
    HealAmounts& amounts = running;
    for (const Ref<ICharacter>& target : targets) {
        hp += hp * (100 - target->CurrentHpPercent()) * percentPerHpFallen;
        amounts.push_back(target->ReceiveHp(caster, hp, 0));
    }
    listeners.Notify(caster, [&](IHealListen& l) { l.Healing_(amounts, caster, targets, value, extra, 0); });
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

void HealingSystem::AddListener(Unit caster, const Ref<IHealListen>& listener) {
    listeners.Listen(caster, listener);
}

void HealingSystem::RemoveListener(Unit caster, const Ref<IHealListen>& listener) {
    listeners.Remove(caster, listener);
}

void HealingSystem::ClearALl() { listeners.Clear(); }

}  // namespace talvenor
