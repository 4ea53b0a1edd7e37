#include "heroes/abilities/HeroHelpers.h"

#include <algorithm>

#include "battle/hud/HUDTextManager.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/CCharacterManager.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

float HP_Ulti::IncreaseMaxHP(BaseCharacter& unit, float share, float currentHpScaling) {
    const float raise = static_cast<float>(unit.MaxHP()) * share;
    CharacterAttribute& attributes = *unit.AttributeRef;
    attributes.baseAttr.maxHP = SaturatedSum(attributes.baseAttr.maxHP, RoundHalfEven(raise));
    const int gain = RoundHalfEven(raise * currentHpScaling);
    attributes.currentHP =
        gain > 0 ? SaturatedSum(attributes.currentHP, gain) : std::min(attributes.currentHP, unit.MaxHP());
    return raise;
}

bool CC_::Stun(const Ref<CCharacter>& target, const CCToken& token, const Ref<Object>& ability) {
    if (target->IsImmuned() && target->IsAlive()) {
        HUDTextManager::ShowStatus("UI_IMMUNE", *target);
        return false;
    }
    target->DoStun(token, ability);
    return true;
}

Characters LivingEnemies(const ICharacter& unit) {
    Characters enemies;
    for (const Ref<ICharacter>& other : CCharacterManager::Instance().CharactersInBoard())
        if (other && other->IsAlive() && other->IdTeam() != unit.IdTeam()) enemies.push_back(other);
    return enemies;
}

void TurnTo(ICharacter& unit, Vector3 point, float share) {
    Vector3 way = point - unit.Position();
    way.y = 0;
    if (way == kOrigin) return;
    Transform& transform = unit.GetTransform();
    transform.SetRotation(Slerp(transform.Rotation(), LookRotation(way), std::clamp(share, 0.0f, 1.0f)));
}

}  // namespace talvenor
