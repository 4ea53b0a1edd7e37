#pragma once

#include <algorithm>
#include <string_view>

#include "battle/presentation/EffectTemplates.h"
#include "engine/scene/Pool.h"
#include "engine/scene/SceneObject.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

/// Lets the running battle show effects, and counts how many of one name there are at the moment.
struct Effects {
    explicit Effects(std::string_view name) : name(name) {
        FillEffectPool();
        PlatformUtils::isHeadless = false;
    }
    ~Effects() { PlatformUtils::isHeadless = true; }
    auto Count() const {
        return std::ranges::count(Pool::Of("QEV").Spawned(), name,
                                  [](const Ref<SceneObject>& effect) { return effect->name; });
    }
    std::string_view name;
};

}  // namespace talvenor
