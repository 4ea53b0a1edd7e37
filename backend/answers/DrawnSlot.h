#pragma once

#include "engine/math/Random.h"
#include "model/config/ConfigWheelOfFortune.h"

namespace talvenor::backend {

/// Which slot of a wheel a player wins. His first spin has chances of its own.
inline const ConfigWheelOfFortuneRecord& DrawnSlot(const ConfigWheelOfFortune& wheel, bool isFirst) {
    const auto weight = [&](const ConfigWheelOfFortuneRecord* slot) {
        return isFirst ? slot->firsrSpinRate : static_cast<float>(slot->weight);
    };
    float sum = 0;
    for (const auto* slot : wheel.Records()) sum += weight(slot);
    float left = Random::Battle().Float(0, sum);
    for (const auto* slot : wheel.Records())
        if ((left -= weight(slot)) < 0) return *slot;
    return *wheel.Records().back();
}

}  // namespace talvenor::backend
