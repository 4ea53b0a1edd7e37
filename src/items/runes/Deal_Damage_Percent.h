#pragma once

#include "battle/values/SoftCCValueType.h"
#include "items/runes/RuneBehaviour.h"

namespace talvenor {

/// Raises its hero's attack damage by a percentage of the base value.
class Deal_Damage_Percent : public RuneBehaviour {
public:
    void OnInit() override;
    void OnDestroy() override;

private:
    SoftToken strength_;
};

}  // namespace talvenor
