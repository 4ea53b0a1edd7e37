#include "battle/presentation/ProfileDummyHero.h"

#include "battle/units/BaseCharacter.h"

namespace talvenor {

Vector3 ProfileDummyHero::Torso(const Ref<CCharacter>& unit) {
    const Ref<BaseCharacter> hero = unit.As<BaseCharacter>();
    const Ref<ProfileDummyHero> points = hero ? hero->profileDummy() : nullptr;
    return points ? points->getDummyByName("spine")->transform.Position() : unit->Position();
}

}  // namespace talvenor
