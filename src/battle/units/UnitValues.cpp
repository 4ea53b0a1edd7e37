#include "battle/units/UnitValues.h"

#include <algorithm>

#include "battle/units/CharacterAttribute.h"

namespace talvenor {
namespace {

#define SOFT(NAME) \
    SoftStat { #NAME, &CCharacter::Do##NAME, &CCharacter::Remove##NAME }
constexpr SoftStat kSoftStats[] = {
    SOFT(ModifyPercentDecreaseDamge),
    SOFT(ModifyAttackDamage),
    SOFT(ModifyMagicResist),
    SOFT(ModifyPhysicResist),
    SOFT(ModifyAttackSpeed),
    SOFT(ModifyLifeLeech),
    SOFT(ModifyCriticalRate),
    SOFT(ModifyDefense),
    SOFT(ModifyEvasion),
    SOFT(ModifyRecovery),
    SOFT(ModifyRecoveryBasedOnMissingHealth),
    SOFT(ModifyRecoveryBasedOnMaxHp),
    SOFT(ModifyMovementSpeed),
    SOFT(ModifyPercentManaRegen),
    SOFT(ModifyPercentHealingIsAmplified),
    SOFT(ModifyPercentShieldingIsAmplified),
    {"ModifyPercentExtraCriticalDamage", &CCharacter::DoModifyPercentExtraCriticalDamage,
     &CCharacter::RemovePercentExtraCriticalDamage},
    SOFT(ModifyExtraMaxHp),
    SOFT(ModifyPercentDamageDeal),
    SOFT(ModifyPercentDecreaseSkillDamage),
    SOFT(ModifyResistNegativeSoft),
    SOFT(ModifyResistDebuff),
};
#undef SOFT

#define STATE(NAME) \
    HardState { #NAME, &CCharacter::Do##NAME, &CCharacter::Remove##NAME }
constexpr HardState kHardStates[] = {
    STATE(Stun),
    STATE(Immune),
    STATE(Immortal),
    STATE(Stone),
    STATE(IgnoreMagicDamage),
    STATE(Sleep),
    STATE(Stasis),
    STATE(Terrify),
    STATE(Mesmerize),
    STATE(Silent),
    STATE(Root),
    STATE(Disarm),
    STATE(AirBone),
    STATE(Taunt),
    STATE(Ghost),
    STATE(CantBeChosen),
    STATE(CantChangedPosition),
    STATE(ForceAttackTarget),
    STATE(DontReceiveDameOverTime),
    STATE(IgnoreAllDamage),
    STATE(Ignored),
};
#undef STATE

#define NUMBER(NAME)                                                                                 \
    UnitNumber {                                                                                     \
#NAME, [](const CCharacter& u) { return u.NAME(); }, [](CCharacter & u,                      \
                                                                float value) { u.Set##NAME(value); } \
    }
// What is read has the timed changes on top of the unit's own value, and only that one is written.
#define NUMBER_OVER(NAME, OWN)                                                                              \
    UnitNumber {                                                                                            \
#NAME, [](const CCharacter&                                                                         \
                      u) { return u.NAME(); }, [](CCharacter & u,                                           \
                                                  float value) { u.Set##NAME(value - (u.NAME() - u.OWN)); } \
    }
// The setters of these write what the unit came with; a fight reads where its stat begins.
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
    NUMBER_OVER(PercentManaRecover, percentManaRecover),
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

template <class T, size_t N>
const T* ByName(const T (&all)[N], std::string_view name) {
    const T* found = std::ranges::find(all, name, &T::name);
    return found == all + N ? nullptr : found;
}

}  // namespace

const SoftStat* SoftStat::Find(std::string_view name) { return ByName(kSoftStats, name); }
const HardState* HardState::Find(std::string_view name) { return ByName(kHardStates, name); }
const UnitNumber* UnitNumber::Find(std::string_view name) { return ByName(kNumbers, name); }

void ChangedNumbers::Add(Unit unit, std::string_view name, float flat, float percent) {
    const UnitNumber* number = UnitNumber::Find(name);
    if (!number) return;
    const float value = number->get(*unit), by = value * percent / 100 + flat;
    std::erase_if(changes_, [&](const Change& c) { return c.unit == unit && c.number == number; });
    changes_.push_back({unit, number, by});
    number->set(*unit, value + by);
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
