#pragma once

#include "battle/actions/SubAction.h"
#include "battle/presentation/VFXSettings.h"
#include "engine/values/Map.h"

namespace talvenor {

namespace KSkill {

/// Starts abilities for each target and marks the target.
class MarkedCharacter : public StartsAbilities<ActionOverTime> {
public:
    std::shared_ptr<VFXSettings> EffectOnMarker;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void DoUpdate(Caster, const Characters&, float, const Visitors&) override {}
    void AddAbility(const Ref<ICharacter>& target);
};

}  // namespace KSkill

/// Javelins that stick in a unit, until there are enough of them or their time is over.
class AcuityElement : public Object {
public:
    std::shared_ptr<VFXSettings> JavelinFX;
    int Amount = 0;
    float TotalTime = 0;

    Ref<ICharacter> target, Owner;
    int CurrentJavelin_ = 0;
    float CurrentTime_ = 0;

    void IncreaseStack();
    bool IsTrigger() const { return CurrentJavelin_ == Amount || TotalTime < CurrentTime_; }
};

class AcuityManager {
public:
    /// Adds a javelin; true when that does it.
    bool ApplyAcuity(const Ref<ICharacter>& target, const AcuityElement& original);
    /// Those that are ready after this step.
    const std::vector<std::shared_ptr<AcuityElement>>& DoUpdate(float deltaTime);
    void RemoveAcuity(const Ref<ICharacter>& target);
    int JavelinsIn(const Ref<ICharacter>& target) const;

private:
    PooledMap<Ref<ICharacter>, std::shared_ptr<AcuityElement>> AllAcuityElement;
    std::vector<std::shared_ptr<AcuityElement>> ready_;
};

}  // namespace talvenor
