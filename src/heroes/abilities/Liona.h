#pragma once

#include <string>

#include "battle/actions/DecreaseDamaged.h"
#include "battle/actions/SubAction.h"
#include "engine/values/Map.h"

namespace talvenor {

/// Makes Liona grow. She takes less damage until she shrinks again.
class LionaPassive1 : public KSkill::DecreaseDamaged {
public:
    float Scale = 1;        // multiplies her size
    float Duration = 0.5f;  // seconds of growing, and of shrinking
    Ref<KSkill::ActionSubAbility> subActWhenCompleted;
    std::string CameraShake;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

protected:
    void CopyParts() override { subActWhenCompleted = CopyForBattle(subActWhenCompleted); }
    void Setup(Hero unit) override;
    void UnSet(Hero unit) override;

private:
    void ScaleTo(Hero unit, float size) const;
    Map<Ref<ICharacter>, float> sizes_;  // before they grew; bosses are larger than other units
    Ref<ICharacter> caster_;
    bool isBuffed_ = false;
};

}  // namespace talvenor
