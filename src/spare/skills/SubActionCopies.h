#pragma once

#include <memory>
#include <vector>

#include "battle/actions/SubAction.h"

namespace talvenor::KSkill {

/// Copies of a group of lasting actions, one for each event, until they have completed.
class SubActionCopies {
public:
    void Start(const SubActionOT& original, Caster caster, const Ref<ICharacter>& unit,
               const Visitors& extra);
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra);
    void Remove(Caster caster, const Characters& targets, const Visitors& extra);
    /// Ends and forgets them all.
    void Reset();

private:
    std::vector<std::shared_ptr<SubActionOT>> copies_, done_;
};

}  // namespace talvenor::KSkill
