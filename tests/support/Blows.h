#pragma once

#include <utility>
#include <vector>

#include "support/Battle.h"

namespace talvenor {

/// Takes a share of a unit's maximum HP, as a skill would, but gives it no fury.
inline void Wound(const Battle::Unit& unit, float share, const Battle::Unit& by = nullptr) {
    constexpr float kNone = -1e6f;
    const float gain = std::exchange(unit->percentManaRecover, kNone);
    unit->OnTakeSkillDamage(
        {.amount = share * static_cast<float>(unit->MaxHP()), .type = DamageType::Pure, .attacker = by});
    unit->percentManaRecover = gain;
}

/// Calls `test` every 0.1 s for some seconds, and returns true as soon as it holds.
template <class Test>
bool Happens(Battle& battle, float seconds, Test&& test) {
    for (float time = 0; time < seconds; time += 0.1f) {
        if (test()) return true;
        battle.Run(0.1f);
    }
    return test();
}

/// Returns the HP that the first `enemies` lose together at each blow within some seconds, without scratches
/// of up to 9 HP. The first hero makes no normal attacks meanwhile.
inline std::vector<float> Blows(Battle& battle, size_t enemies, int seconds) {
    constexpr float kScratch = 9;
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    std::vector<float> blows;
    float before = 0;
    for (int step = 0; step < 60 * seconds; ++step) {
        battle.Run(1.0f / 60);
        float lost = 0;
        for (size_t i = 0; i < enemies; ++i) lost += Lost(battle.Enemy(i));
        if (lost > before + kScratch) blows.push_back(lost - before);
        before = lost;
    }
    return blows;
}

}  // namespace talvenor
