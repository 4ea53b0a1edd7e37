#include "heroes/abilities/Nama.h"

#include "battle/services/HealingSystem.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/skills/SkillManager.h"
#include "battle/units/CCharacter.h"

namespace talvenor {

static const SkillClass<NamaUltimate> namaUltimate(SkillType::NamaUltimate);

void NamaUltimate::InitDataSkill(DataSkill& data, int level) {
    UltimateSkill::InitDataSkill(data, level);
    currentLevel_ = level;
}

void NamaUltimate::Init() {
    UltimateSkill::Init();
    isUsedFromDeath_ = false;
    if (currentLevel_ == 3) death_.AddOnce(this, owner);
}

void NamaUltimate::Exit() {
    UltimateSkill::Exit();
    death_.Clear(this);
}

void NamaUltimate::UseUltimate(const Ref<ICharacter>& nama) {
    normalize_.factor = 0.5f;
    cc_.factor = 1;
    normalize_.EndNormalize();
    cc_.EndNormalize();
    isUsedFromDeath_ = true;
    nama->RemoveNegativeEffect();
    if (!SkillController) return;
    // The skill queue of a dead unit isn't checked again, so her current skill has to end now.
    if (const std::shared_ptr<Skill> current = SkillController->CurrentSkill;
        current && !current->IsCompleted())
        current->SkillComplete();
    SkillController->ReceiveRequestUseSkill(shared_from_this());
    if (isUsedFromDeath_) SkillController->FindNext();  // not used yet, because it was in the queue already
}

void NamaUltimate::DoUseSkill() {
    if (!isUsedFromDeath_) return UltimateSkill::DoUseSkill();
    isUsedFromDeath_ = false;
    CalculateMana();
    ++amountCurrent;
    AbilityController_->dameModifyerByCasting = {&normalize_, &cc_};
    AbilityController_->StartAbility();
    SkillComplete();
}

}  // namespace talvenor
