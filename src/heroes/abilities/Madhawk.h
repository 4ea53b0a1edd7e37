#pragma once

#include "battle/actions/DamageActions.h"

namespace talvenor {

/// Lets Madhawk's hawk strike like his own normal attacks, but with magic damage. He only gets fury for it if
/// the victim dies.
class MadhawkPassive : public KSkill::DamagedAction {
public:
    FlatValue PercentBasedOnCasterAttribute = 1;  // a share of his normal attack's damage

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
};

}  // namespace talvenor
