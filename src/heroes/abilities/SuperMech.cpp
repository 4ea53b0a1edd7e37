#include "heroes/abilities/SuperMech.h"

#include <utility>

#include "battle/skills/DataSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/skills/SkillManager.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Pooled.h"

namespace talvenor {

static const SkillClass<SupperMechUltimate> superMechUltimate(SkillType::SuperMechUltimate);

void SupperMechUltimate::InitDataSkill(DataSkill& data, int level) {
    UltimateSkill::InitDataSkill(data, level);
    Level_ = level;
}

void SupperMechUltimate::RequestUseSkill(const Ref<talvenor::SkillController>& controller) {
    if (Level_ > 2 && controller && controller->owner) controller->owner->RemoveNegativeEffect();
    UltimateSkill::RequestUseSkill(controller);
}

void SupperMechUltimate::DoUseSkill() {
    EndImmunity();
    UltimateSkill::DoUseSkill();
    if (!owner) return;
    Immune_ = MakePooled<CCConst_>(0.0f, true);  // lasts until EndImmunity
    owner->DoImmune(Immune_, owner);
}

void SupperMechUltimate::SkillComplete() {
    UltimateSkill::SkillComplete();
    EndImmunity();
}
void SupperMechUltimate::Exit() {
    UltimateSkill::Exit();
    EndImmunity();
}

void SupperMechUltimate::EndImmunity() {
    if (const CCToken immunity = std::exchange(Immune_, nullptr); immunity && owner)
        owner->RemoveImmune(immunity, owner);
}

}  // namespace talvenor
