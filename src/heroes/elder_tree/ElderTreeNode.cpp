#include "heroes/elder_tree/ElderTreeNode.h"

#include <algorithm>

#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/CCharacter.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Timer.h"
#include "heroes/elder_tree/ElderTreeManager.h"

namespace talvenor {

Transform& ElderTreeNode::GetTransform() const { return ElderTreeManager::Instance().GetTransform(); }

static Characters UnitsOf(int team) {
    Characters units;
    FinderCharacter::FindBasedOnIdTeam(team, units);
    return units;
}
Characters ElderTreeNode::OwnUnits() const { return UnitsOf(_IdTeam); }
Characters ElderTreeNode::Enemies() const { return UnitsOf((_IdTeam + 1) % 2); }

void ElderTreeNode::Clear() {
    for (const Effect& effect : std::exchange(shown_, {})) TurnOff(effect);
    for (const Ref<KSkill::Action>& action : std::exchange(actions_, {}))
        if (action) action->Reset();
}

bool ElderTreeNode::IsResting(const Ref<Object>& who) const {
    const auto pause = std::ranges::find(pauses_, who, &Pause::who);
    return pause != pauses_.end() && ElderTreeManager::Instance().Steps() < pause->end;
}
void ElderTreeNode::Rest(const Ref<Object>& who, float seconds) {
    const int64_t now = ElderTreeManager::Instance().Steps();
    std::erase_if(pauses_, [&](const Pause& pause) { return pause.who == who || pause.end <= now; });
    if (seconds > 0) pauses_.push_back({who, now + Timer::StepsIn(seconds)});
}

void ElderTreeNode::Stun(Unit unit, float seconds) { unit->DoStun(MakePooled<CCValueTimer>(seconds), this); }
void ElderTreeNode::Grow(Unit unit, int maxHpBefore) {
    const int more = unit->MaxHP() - maxHpBefore;
    const float share = unit->CurrentHp() / static_cast<float>(std::max(1, maxHpBefore));
    if (more > 0) unit->JustReceiveHP(share * static_cast<float>(more));
}

Ref<SceneObject> ElderTreeNode::ShowOn(const Effect& effect, Unit unit) {
    if (std::ranges::find(shown_, effect) == shown_.end()) shown_.push_back(effect);
    return SpawnOn(effect, unit);
}
void ElderTreeNode::ShowAt(const Effect& effect, Unit unit) {
    if (std::ranges::find(shown_, effect) == shown_.end()) shown_.push_back(effect);
    if (unit) SpawnAt(effect, unit->Position());
}

DESCRIBE(ElderTreeNode);

}  // namespace talvenor
