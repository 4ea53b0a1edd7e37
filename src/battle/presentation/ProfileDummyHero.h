#pragma once

#include <string_view>

#include "engine/describe/Enum.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

class CCharacter;

/// The points of a unit's model. The table of skill effects knows them by these names.
ENUM(ESpine, int, root = 1, spine = 2, head = 4, attack_point = 8, hand_left = 256, hand_right = 512)

/// Finds the points of a unit's model that effects are attached to. They are children of the model.
class ProfileDummyHero : public Component {
public:
    Ref<SceneObject> Get(ESpine point) const { return getDummyByName(ToString(point)); }
    /// Returns the point with this name, or the model itself if it has no such point.
    Ref<SceneObject> getDummyByName(std::string_view name) const;
    /// Returns the point of a unit where rays and chains begin or end.
    static Vector3 Torso(const Ref<CCharacter>& unit);
};

}  // namespace talvenor
