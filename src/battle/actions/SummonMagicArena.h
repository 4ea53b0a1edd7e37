#pragma once

#include "battle/actions/BuffActions.h"

namespace talvenor::KSkill {

/// An area that affects the units in it, as long as it exists and they stay.
class SummonMagicArena : public BuffInsideShape {
public:
    std::vector<Ref<Action>> BuffsWhenIntoPlace;  // once, when they enter
    std::vector<Ref<Action>> BuffsInplace;        // at every interval
    std::vector<Ref<Action>> BuffsWhenComplete;   // on those who are there at its end
    std::string CameraShakeWhenCompleted;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

protected:
    void OwnParts() override;
    void ExecuteWhenCompleted(Caster caster, const Characters& inside, const Visitors& extra) override;
    void ExecuteCharacterInPlace(Caster caster, const Characters& inside, const Visitors& extra) override;
    void ExecuteCharacterIntoPlace(Caster caster, const Characters& came, const Visitors& extra) override;
    void ExecuteCharacterMoveToOutSide(Caster caster, const Characters& went, const Visitors& extra) override;

private:
    Ref<IAbilityExecuter> casterCaching_;
};

/// Also runs the actions that wait for a hit of the caster's abilities.
class IceField : public SummonMagicArena {
public:
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
};

}  // namespace talvenor::KSkill
