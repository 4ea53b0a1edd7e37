#pragma once

#include "battle/skills/Action.h"
#include "battle/skills/ActiveSkill.h"

namespace talvenor {

/// At its highest level it happens once more when she falls: at once, and half as hard.
class NamaUltimate : public UltimateSkill {
public:
    void InitDataSkill(DataSkill& data, int level) override;
    void Init() override;
    void DoUseSkill() override;
    void Exit() override;

private:
    void UseUltimate(const Ref<ICharacter>& nama);

    DamageNormalize normalize_;
    CCNormalize cc_;
    int currentLevel_ = 1;
    bool isUsedFromDeath_ = false;
};

}  // namespace talvenor
