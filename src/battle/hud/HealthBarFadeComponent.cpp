#include "battle/hud/HealthBarFadeComponent.h"

#include <cmath>

namespace talvenor {

void HealthBarFadeComponent::HealthSystem_OnDamaged(float previous, float current) {
    if (length <= 0) delta = length = 0;
    delta += previous - current;
    length += previous - current;
}

void HealthBarFadeComponent::DoUpdate(float deltaTime) {
    if (length > 0) length -= std::abs(delta) / Fade * deltaTime;
}

}  // namespace talvenor
