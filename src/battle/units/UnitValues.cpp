#include "battle/units/UnitValues.h"

#include <algorithm>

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
constexpr UnitNumber kNumbers[] = {
    {"PercentDecreaseDameOverTime", [](const CCharacter& u) { return u.PercentDecreaseDameOverTime; },
     [](CCharacter& u, float value) { u.PercentDecreaseDameOverTime = value; }},
    NUMBER(Fury),
    NUMBER(PercentManaRecover),
    NUMBER(PercentDecreaseDamageNormalAttack),
    NUMBER(PercentDecreaseDamge),
    NUMBER(AttackDamage),
    NUMBER(AttackRange),
    NUMBER(MagicResist),
    NUMBER(PhysicResist),
    NUMBER(AttackSpeed),
    NUMBER(LifeLeech),
    NUMBER(CriticalRate),
    NUMBER(Defense),
    NUMBER(Evasion),
    NUMBER(Recovery),
    NUMBER(PercentRecoveryBasedOnMissingHealth),
    NUMBER(MovementSpeed),
    NUMBER(PercentHealingIsAmplified),
    NUMBER(PercentShieldingIsAmplified),
    NUMBER(PercentExtraCriticalDamage),
    NUMBER(PercentDamageDeal),
    NUMBER(PercentDecreaseSkillDamage),
};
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

}  // namespace talvenor
