#pragma once

#include "battle/skills/Action.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/units/CCharacter.h"
#include "battle/values/UnitHook.h"

namespace talvenor {

/// Nama's ultimate. At its highest level, it is used once more when she dies, with half the damage.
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
    UnitHook<&CCharacter::OnRealDead, &NamaUltimate::UseUltimate> death_;
};

}  // namespace talvenor
