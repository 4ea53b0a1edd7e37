#include "battle/units/AttackLooks.h"

#include "model/config/ConfigEffect.h"

namespace talvenor {

ProjectileData_ LooksOfAttack(const ConfigEffectRecord* effect) {
    constexpr const char *kProjectile = "FrostMageProjectile", *kHit = "FrostMage_Hit";
    constexpr float kSpeed = 10;
    if (!effect) return {kProjectile, kSpeed, kHit, true};
    const auto named = [](const std::string& name, const char* usual) {
        return name == "0" || name.empty() ? usual : name;
    };
    return {named(effect->projectile, kProjectile),
            effect->projectileSpeed < 1 ? kSpeed : static_cast<float>(effect->projectileSpeed),
            named(effect->hitFx, kHit), effect->isRotateForward};
}

}  // namespace talvenor
