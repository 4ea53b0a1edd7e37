#pragma once

#include <string_view>

namespace talvenor {

/// The stats of a hero, or what a gear, an artifact, a signature or a skin adds to them.
struct BaseAttribute {
    static constexpr float kMostEvasion = 60;  // whatever a hero has, no more counts

    int level = 0;  // of the hero, or the stars of a gear
    int power = 0;
    int maxHP = 0;
    int atkDamage = 0;
    float atkSpeed = 0;  // attacks per second; in a bonus an addition, or a share of the hero's own
    float criticalRate = 0;
    int defense = 0;
    float evasion = 0;
    int recovery = 0;
    float lifeLeech = 0;
    float magicResist = 0;
    float physicResist = 0;

    /// The stats times a factor; level and power start at 0.
    BaseAttribute Copy(float factor) const;
    /// A gear's attack speed is added; any other one is a share of this record's speed.
    void AddAttribute(const BaseAttribute& attr, bool isGear);
    /// Everything but the attack speed.
    void ApplyGear(const BaseAttribute& attr);

    /// The term under which a stat's name is translated.
    static std::string_view ToKeyLocalize(std::string_view stat);

    bool operator==(const BaseAttribute&) const = default;
};

}  // namespace talvenor
