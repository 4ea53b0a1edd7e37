#include "battle/units/UnitValues.h"

#include <algorithm>

#include "battle/units/CharacterAttribute.h"
#include "engine/values/FindBy.h"

namespace talvenor {
namespace {

#define NUMBER(NAME)                                                                                 \
    UnitNumber {                                                                                     \
#NAME, [](const CCharacter& u) { return u.NAME(); }, [](CCharacter & u,                      \
                                                                float value) { u.Set##NAME(value); } \
    }
// Reads the unit's own value with its timed changes, but writes only its own value.
#define NUMBER_OVER(NAME, OWN)                                                                              \
    UnitNumber {                                                                                            \
#NAME, [](const CCharacter&                                                                         \
                      u) { return u.NAME(); }, [](CCharacter & u,                                           \
                                                  float value) { u.Set##NAME(value - (u.NAME() - u.OWN)); } \
    }
// Writes the origin of a stat, which fights read. The setters only write the unit's base attributes.
#define NUMBER_FROM(NAME, ORIGIN)                                                                           \
    UnitNumber {                                                                                            \
#NAME, [](const CCharacter& u) { return u.NAME(); },                                                \
                                                          [](CCharacter & u,                                \
                                                             float value) { u.ORIGIN += value - u.NAME(); } \
    }
constexpr UnitNumber kNumbers[] = {
    {"PercentDecreaseDameOverTime", [](const CCharacter& u) { return u.PercentDecreaseDameOverTime; },
     [](CCharacter& u, float value) { u.PercentDecreaseDameOverTime = value; }},
    {"Fury", [](const CCharacter& u) { return u.Fury(); },
     [](CCharacter& u, float value) {
         u.SetFury(std::clamp(value, 0.0f, std::max(0.0f, static_cast<float>(u.MaxFury()))));
     }},
    NUMBER_FROM(PercentManaRecover, percentManaRecover),  // may be below zero: debuffs add up
    NUMBER(PercentDecreaseDamageNormalAttack),
    NUMBER_OVER(PercentDecreaseDamge, OriginPercentDecreaseDamge),
    NUMBER_FROM(AttackDamage, OriginAttackDamge),
    NUMBER(AttackRange),
    NUMBER_FROM(MagicResist, OriginMagicResist),
    NUMBER_FROM(PhysicResist, OriginPhysicResist),
    NUMBER_FROM(AttackSpeed, OriginAttackSpeed),
    NUMBER_OVER(LifeLeech, OriginLifeLeech),
    NUMBER_FROM(CriticalRate, OriginCirticalRate),
    NUMBER_FROM(Defense, OriginDefense),
    NUMBER_FROM(Evasion, OriginEvasion),
    NUMBER_OVER(Recovery, OriginRecovery),
    NUMBER_OVER(PercentRecoveryBasedOnMissingHealth, percentRecoveryBasedOnMissingHealth),
    NUMBER_OVER(MovementSpeed, AttributeRef->movSpeed),
    NUMBER_OVER(PercentHealingIsAmplified, percentHealingIsAmplified),
    NUMBER_OVER(PercentShieldingIsAmplified, percentShieldingIsAmplified),
    NUMBER_OVER(PercentExtraCriticalDamage, percentExtraCriticalDamage),
    NUMBER_FROM(PercentDamageDeal, OriginPercentDamageDeal),
    NUMBER_OVER(PercentDecreaseSkillDamage, OriginPercentDecreaseSkillDamage),
};
#undef NUMBER_FROM
#undef NUMBER_OVER
#undef NUMBER

constexpr const UnitNumber* ByName(std::string_view name) {
    return FindBy(kNumbers, &UnitNumber::name, name);
}

}  // namespace

const UnitNumber* UnitNumber::Find(std::string_view name) { return ByName(name); }
constexpr UnitNumber UnitNumber::AttackRange = *ByName("AttackRange");
constexpr UnitNumber UnitNumber::PercentManaRecover = *ByName("PercentManaRecover");

void ChangedNumbers::Add(Unit unit, const UnitNumber& number, float flat, float percent) {
    const float value = number.get(*unit), by = value * percent / 100 + flat;
    std::erase_if(changes_, [&](const Change& c) { return c.unit == unit && c.number == &number; });
    changes_.push_back({unit, &number, by});
    number.set(*unit, value + by);
}
void ChangedNumbers::TakeBackAt(size_t place) {
    const Change change = changes_[place];
    changes_.erase(changes_.begin() + static_cast<std::ptrdiff_t>(place));
    if (change.unit) change.number->set(*change.unit, change.number->get(*change.unit) - change.by);
}
void ChangedNumbers::TakeBack(Unit unit) {
    for (size_t i = changes_.size(); i-- > 0;)
        if (i < changes_.size() && changes_[i].unit == unit) TakeBackAt(i);
}
void ChangedNumbers::TakeBackAll() {
    while (!changes_.empty()) TakeBackAt(changes_.size() - 1);
}

}  // namespace talvenor
