#pragma once

#include "battle/actions/BuffActions.h"

namespace talvenor::KSkill {

/// An area that acts on the units inside.
class SummonMagicArena : public BuffInsideShape {
public:
    std::vector<Ref<Action>> BuffsWhenIntoPlace;  // run on units that enter
    std::vector<Ref<Action>> BuffsInplace;        // run on units inside, at every interval
    std::vector<Ref<Action>> BuffsWhenComplete;   // run on units that are inside at the end
    std::string CameraShakeWhenCompleted;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

protected:
    void CopyParts() override;
    void ExecuteWhenCompleted(Caster caster, const Characters& inside, const Visitors& extra) override;
    void ExecuteCharacterInPlace(Caster caster, const Characters& inside, const Visitors& extra) override;
    void ExecuteCharacterIntoPlace(Caster caster, const Characters& came, const Visitors& extra) override;
    void ExecuteCharacterMoveToOutSide(Caster caster, const Characters& went, const Visitors& extra) override;

private:
    Ref<IAbilityExecuter> casterCaching_;
};

/// Counts as a hit of the caster's abilities, so it also runs the actions that wait for such a hit.
class IceField : public SummonMagicArena {
public:
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
};

}  // namespace talvenor::KSkill
