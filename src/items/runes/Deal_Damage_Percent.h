#pragma once

#include "battle/values/SoftCCValueType.h"
#include "items/runes/RuneBehaviour.h"

namespace talvenor {

/// Strengthens its hero by a percent of the attack damage that it has by itself.
class Deal_Damage_Percent : public RuneBehaviour {
public:
    void OnInit() override;
    void OnDestroy() override;

private:
    SoftToken strength_;
};

}  // namespace talvenor
