#pragma once

#include <string_view>

namespace talvenor {

/// The stats of a hero, or what something adds to them, such as a gear.
struct BaseAttribute {
    static constexpr float kMaxEvasion = 60;  // the highest evasion in battle, in percent

    int level = 0;  // the stars of a gear
    int power = 0;
    int maxHP = 0;
    int atkDamage = 0;
    float atkSpeed = 0;  // attacks per second; of a bonus see AddAttribute
    float criticalRate = 0;
    int defense = 0;
    float evasion = 0;
    int recovery = 0;
    float lifeLeech = 0;
    float magicResist = 0;
    float physicResist = 0;

    /// Returns the stats times a factor. The level and the power of the result are 0.
    BaseAttribute Copy(float factor) const;
    /// Adds a bonus. Attack speed is added as it is for a gear, else as a share of this record's speed.
    void AddAttribute(const BaseAttribute& attr, bool isGear);
    /// Adds everything but the attack speed, the level and the power.
    void ApplyGear(const BaseAttribute& attr);

    /// Returns the text key of a stat's name.
    static std::string_view ToKeyLocalize(std::string_view stat);

    bool operator==(const BaseAttribute&) const = default;
};

}  // namespace talvenor
