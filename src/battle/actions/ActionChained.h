#pragma once

#include "battle/skills/Action.h"

namespace talvenor {

class BaseCharacter;
class SceneObject;
class VfxOnMarker;

namespace KSkill {

/// Leaps from unit to unit: lightning. Every target it is given starts a chain, which grows by one unit at a
/// time; one chain after the other.
class ActionChained : public ActionOverTime {
public:
    Ref<TargetBehaviour> FindTargetToChain;
    int MaxTargetToChain = 0;  // the first one included
    float CooldownNextTargetInChain = 0;
    std::vector<Ref<Action>> actionsToApply;
    std::string effectHit, effectChainLine;  // usages in the table of skill effects

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;
    void TurnOffVfx();

protected:
    void OwnParts() override { CopyForBattle(actionsToApply); }

private:
    struct Chain {
        Characters currentTargets;
        Ref<ICharacter> Current_;  // whom the actions were applied to last
        bool chainEnded = false;
    };
    void FetchFx();
    void ChainNext(bool isApply);
    Ref<ICharacter> FindNextTarget(const Chain& chain);
    void ApplyActions(const Characters& units);
    void DrawLine(const Ref<ICharacter>& from, const Ref<ICharacter>& to);

    Ref<BaseCharacter> caster;
    std::vector<Chain> currentChains;
    std::shared_ptr<VfxOnMarker> vfxEffectHit, vfxEffectChainLine;
    bool canUpdate = false;
    float cooldownNextChain = 0;
    float currentCooldown = 0;  // no chain grows while it runs
    Characters found_;
};

}  // namespace KSkill
}  // namespace talvenor
