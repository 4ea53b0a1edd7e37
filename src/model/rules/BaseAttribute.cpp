#include "model/rules/BaseAttribute.h"

#include <utility>

#include "engine/describe/Describe.h"
#include "engine/math/Numbers.h"

namespace talvenor {

BaseAttribute BaseAttribute::Copy(float factor) const {
    auto scaled = [&](int stat) { return RoundHalfEven(static_cast<float>(stat) * factor); };
    BaseAttribute copy;
    copy.maxHP = scaled(maxHP);
    copy.atkDamage = scaled(atkDamage);
    copy.atkSpeed = atkSpeed * factor;
    copy.criticalRate = criticalRate * factor;
    copy.defense = scaled(defense);
    copy.evasion = evasion * factor;
    copy.recovery = scaled(recovery);
    copy.lifeLeech = lifeLeech * factor;
    copy.magicResist = magicResist * factor;
    copy.physicResist = physicResist * factor;
    return copy;
}

void BaseAttribute::AddAttribute(const BaseAttribute& attr, bool isGear) {
    atkSpeed += isGear ? attr.atkSpeed : atkSpeed * attr.atkSpeed;
    ApplyGear(attr);
}

void BaseAttribute::ApplyGear(const BaseAttribute& attr) {
    maxHP = SaturatedSum(maxHP, attr.maxHP);
    atkDamage = SaturatedSum(atkDamage, attr.atkDamage);
    criticalRate += attr.criticalRate;
    defense = SaturatedSum(defense, attr.defense);
    evasion += attr.evasion;
    recovery = SaturatedSum(recovery, attr.recovery);
    lifeLeech += attr.lifeLeech;
    magicResist += attr.magicResist;
    physicResist += attr.physicResist;
}

std::string_view BaseAttribute::ToKeyLocalize(std::string_view stat) {
    static constexpr std::pair<std::string_view, std::string_view> kTerms[] = {
        {"atkDamage", "UI_ATTACK_DAMAGE"},
        {"atkSpeed", "UI_ATTACK_SPEED_BONUS"},
        {"criticalRate", "UI_CRITICAL_RATE"},
        {"defense", "UI_DEFENSE"},
        {"evasion", "UI_EVASION"},
        {"recovery", "UI_RECOVERY"},
        {"lifeLeech", "UI_LIFE_LEECH"},
        {"magicResist", "UI_MAGICAL_DAMAGE_R"},
        {"physicResist", "UI_PHYSICAL_DAMAGE_R"}};
    for (const auto& [name, term] : kTerms)
        if (name == stat) return term;
    return "UI_MAX_HP";
}

DESCRIBE(BaseAttribute,
         MEMBERS(level, power, maxHP, atkDamage, atkSpeed, criticalRate, defense, evasion, recovery,
                 lifeLeech, magicResist, physicResist));

}  // namespace talvenor
