#pragma once

#include <string_view>

#include "engine/describe/Enum.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

class CCharacter;

/// Points of a unit's model, by their names in the table of skill effects.
ENUM(ESpine, int, root = 1, spine = 2, head = 4, attack_point = 8, hand_left = 256, hand_right = 512)

/// Finds the points of a unit's model that effects are attached to. They are children of the model.
class ProfileDummyHero : public Component {
public:
    Ref<SceneObject> Get(ESpine point) const { return getDummyByName(ToString(point)); }
    /// Returns the point with this name, or the model itself if it has no such point.
    Ref<SceneObject> getDummyByName(std::string_view name) const;
    /// Returns the middle of a unit's body, for effects such as rays and chains.
    static Vector3 Torso(const Ref<CCharacter>& unit);
};

}  // namespace talvenor
