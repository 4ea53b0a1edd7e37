#pragma once

#include <string_view>

#include "engine/scene/Templates.h"

namespace talvenor {

/// Creates the models of heroes, bosses and summoned units.
struct Modeling {
    /// The usual height of figures, and how much larger they are on a battlefield, so that players can see
    /// what they do.
    static constexpr float kHeight = 1.25f, kLargerOnBoard = 1.15f;

    /// Creates an object for a unit, with its model below it. The tag names the unit's side, and so the way
    /// it faces.
    static Ref<SceneObject> LoadPrefab(std::string_view path, std::string_view tag);
    /// Creates only the model, without a unit.
    static Ref<SceneObject> LoadModel(std::string_view name, const Ref<SceneObject>& parent);
};

}  // namespace talvenor
