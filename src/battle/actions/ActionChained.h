#pragma once

#include "battle/skills/Action.h"

namespace talvenor {

class BaseCharacter;
class SceneObject;
class VfxOnMarker;

namespace KSkill {

/// Leaps from unit to unit, like lightning. Each target of the action starts a chain.
class ActionChained : public ActionOverTime {
public:
    Ref<TargetBehaviour> FindTargetToChain;
    int MaxTargetToChain = 0;  // units in a chain, including the first
    float CooldownNextTargetInChain = 0;
    std::vector<Ref<Action>> actionsToApply;
    std::string effectHit, effectChainLine;  // parts of an EffectUsage in the table of skill effects

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;
    void TurnOffVfx();

protected:
    void CopyParts() override { CopyForBattle(actionsToApply); }

private:
    struct Chain {
        Characters currentTargets;
        Ref<ICharacter> Current_;  // the last unit that the actions were applied to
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
    float currentCooldown = 0;  // seconds until a chain can grow again
    Characters found_;
};

}  // namespace KSkill
}  // namespace talvenor
