#include "battle/presentation/ProfileDummyHero.h"

#include "battle/units/BaseCharacter.h"

namespace talvenor {

Ref<SceneObject> ProfileDummyHero::getDummyByName(std::string_view name) const {
    constexpr struct {
        std::string_view name, child;
    } others[] = {{"head", "Head"},
                  {"attack_point", "shootTransform"},
                  {"hand_left", "LeftHand"},
                  {"hand_right", "RightHand"}};
    for (const auto& other : others)
        if (other.name == name) name = other.child;
    const Ref<SceneObject> point = Owner().FindChild(name);
    return point ? point : Ref<SceneObject>(&Owner());
}

Vector3 ProfileDummyHero::Torso(const Ref<CCharacter>& unit) {
    const Ref<BaseCharacter> hero = unit.As<BaseCharacter>();
    const Ref<ProfileDummyHero> points = hero ? hero->profileDummy() : nullptr;
    return points ? points->getDummyByName("spine")->transform.Position() : unit->Position();
}

}  // namespace talvenor
