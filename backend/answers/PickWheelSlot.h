#pragma once

#include "foundation/ExtensionMethods.h"
#include "model/config/ConfigWheelOfFortune.h"

namespace talvenor::backend {

/// Draws the slot of a wheel that a player wins. A first spin has chances of its own.
inline const ConfigWheelOfFortuneRecord& PickWheelSlot(const ConfigWheelOfFortune& wheel, bool isFirst) {
    return *Extensions::GetRandomByWeight(wheel.Records(), [&](const ConfigWheelOfFortuneRecord* slot) {
        return isFirst ? slot->firsrSpinRate : static_cast<float>(slot->weight);
    });
}

}  // namespace talvenor::backend
