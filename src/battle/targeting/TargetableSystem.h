#pragma once

#include <vector>

#include "battle/skills/TargetBehaviour.h"
#include "engine/core/Event.h"
#include "engine/values/Map.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

/// Records the targets of units in this battle, by the units' numbers. -1 means no unit. Most skills don't
/// record their targets.
class TargetableSystem : public MonoSingleton<TargetableSystem> {
public:
    /// Raised when a unit gets another target for its normal attacks.
    Event<void(int attacker, int previous, int next)> OnSwitchAttack_;

    TargetableSystem();
    ~TargetableSystem() override;

    void AddNew(int attacker);
    void Remove(int attacker);
    void Attack_(int attacker, int victim);
    void RemoveAttack_(int attacker);
    int GetAttack(int attacker) const { return BasicAttackView.Get(attacker, -1); }
    void SkillTarget(int attacker, int victim);
    void SkillRemoveTarget_(int attacker, int victim);
    void SkillRemove_(int attacker);
    void SkillTargets(const Ref<ICharacter>& me, const Characters& targets);
    void SkillRemoveTargets(const Ref<ICharacter>& me, const Characters& targets);
    /// Returns how many units have a unit as their recorded target.
    int CountBeTargeted(int unit) const;
    /// Returns a number that grows with every change, so that answers can be cached.
    uint32_t Changes() const { return changes_; }
    void ClearAll();

private:
    void ResetCharacter(const Ref<SceneObject>& died);

    Map<int, std::vector<int>> SkillView{kEmpty};
    Map<int, int> BasicAttackView{kEmpty};
    uint32_t changes_ = 1;
};

}  // namespace talvenor
