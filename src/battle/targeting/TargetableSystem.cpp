#include "battle/targeting/TargetableSystem.h"

#include <algorithm>

#include "battle/BattleSignals.h"
#include "battle/units/CCharacter.h"
#include "battle/values/BetweenBattles.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

TargetableSystem::TargetableSystem() {
    OnClearAll.Add<&TargetableSystem::ClearAll>(this);
    Messages::Listen<&TargetableSystem::ResetCharacter>(MessageType::OnHeroDied, this);
}
TargetableSystem::~TargetableSystem() {
    Messages::StopListening<&TargetableSystem::ResetCharacter>(MessageType::OnHeroDied, this);
}

void TargetableSystem::ResetCharacter(const Ref<SceneObject>& died) {
    const CCharacter* unit = died ? died->Get<CCharacter>() : nullptr;
    if (!unit) return;
    RemoveAttack_(unit->UDID);
    SkillRemove_(unit->UDID);
}

void TargetableSystem::AddNew(int attacker) {
    if (BasicAttackView.Contains(attacker)) return;
    ++changes_;
    BasicAttackView[attacker] = -1;
    SkillView[attacker].clear();
}

void TargetableSystem::Remove(int attacker) {
    ++changes_;
    BasicAttackView.Remove(attacker);
    SkillView.Remove(attacker);
}

void TargetableSystem::Attack_(int attacker, int victim) {
    const int* const recorded = BasicAttackView.Find(attacker);
    if (recorded && *recorded == victim) return;
    ++changes_;
    if (recorded) OnSwitchAttack_(attacker, *recorded, victim);
    BasicAttackView[attacker] = victim;
}

void TargetableSystem::RemoveAttack_(int attacker) {
    if (int* recorded = BasicAttackView.Find(attacker)) ++changes_, *recorded = -1;
}

void TargetableSystem::SkillTarget(int attacker, int victim) {
    std::vector<int>& victims = SkillView[attacker];
    if (std::ranges::find(victims, victim) != victims.end()) return;
    ++changes_;
    victims.push_back(victim);
}
void TargetableSystem::SkillRemoveTarget_(int attacker, int victim) {
    if (std::vector<int>* victims = SkillView.Find(attacker)) changes_ += std::erase(*victims, victim);
}
void TargetableSystem::SkillRemove_(int attacker) {
    if (std::vector<int>* victims = SkillView.Find(attacker)) ++changes_, victims->clear();
}
void TargetableSystem::SkillTargets(const Ref<ICharacter>& me, const Characters& targets) {
    for (const Ref<ICharacter>& target : targets)
        if (target) SkillTarget(me->UDID, target->UDID);
}
void TargetableSystem::SkillRemoveTargets(const Ref<ICharacter>& me, const Characters& targets) {
    for (const Ref<ICharacter>& target : targets)
        if (target) SkillRemoveTarget_(me->UDID, target->UDID);
}

int TargetableSystem::CountBeTargeted(int unit) const {
    int count = 0;
    for (const auto& [attacker, victim] : BasicAttackView) count += victim == unit;
    for (const auto& [attacker, victims] : SkillView)
        if (std::ranges::find(victims, unit) != victims.end() && BasicAttackView.Get(attacker, -1) != unit)
            ++count;
    return count;
}

void TargetableSystem::ClearAll() {
    ++changes_;
    SkillView.clear();
    BasicAttackView.clear();
    OnSwitchAttack_.Clear();
}

}  // namespace talvenor
