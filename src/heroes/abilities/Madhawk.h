#pragma once

#include "battle/actions/DamageActions.h"

namespace talvenor {

/// His hawk strikes as he would, but with magic. He gets no fury for it.
class MadhawkPassive : public KSkill::DamagedAction {
public:
    FlatValue PercentBasedOnCasterAttribute = 1;  // a share of his blow

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
};

}  // namespace talvenor
