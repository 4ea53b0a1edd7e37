#include "battle/targeting/InsideShape.h"

#include <algorithm>

#include "battle/units/CCharacter.h"

namespace talvenor {

const Characters& InsideShape::Without(const Characters& units, const Characters& others,
                                       Characters& result) {
    result.clear();
    std::ranges::copy_if(units, std::back_inserter(result), [&](const Ref<ICharacter>& unit) {
        return std::ranges::find(others, unit) == others.end();
    });
    return result;
}

void InsideShape::DoUpdate(KSkill::Caster caster, const Characters& inside, float deltaTime,
                           const Visitors& extra) {
    if (IsCompleted) return;
    currentOverTime_ += deltaTime;
    OnIntoZone(caster, Without(inside, CharacterInPlace, moved_), extra);
    OnMoveOut(caster, Without(CharacterInPlace, inside, moved_), extra);
    CharacterInPlace = inside;
    if (currentOverTime_ >= Interval * static_cast<float>(amount_)) {
        ++amount_;
        OnInZone(caster, inside, extra);
    }
    if (currentOverTime_ < TimeExists) return;
    OnCompleted(caster, CharacterInPlace, extra);
    Completed();
}

}  // namespace talvenor
