#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class CCharacter;

/// The named points of a unit's model that effects are hung on: its children by name, such as "spine".
class ProfileDummyHero : public Component {
public:
    /// The model itself when it has no such point.
    Ref<SceneObject> getDummyByName(std::string_view name) const {
        Ref<SceneObject> point = Owner().FindChild(name);
        return point ? point : Ref<SceneObject>(&Owner());
    }
    /// Where rays and chains meet a unit.
    static Vector3 Torso(const Ref<CCharacter>& unit);
};

}  // namespace talvenor
