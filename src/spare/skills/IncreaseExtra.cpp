#include "spare/skills/IncreaseExtra.h"

#include "battle/skills/ActiveSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"

namespace talvenor {

DESCRIBE(IncreaseExtra, MEMBERS(PercentIncreaseDamaged, PercentFactorPerTick));

template <class Do>
void IncreaseExtra::ForEachUltimate(Do&& act) {
    if (!Owner_ || !Owner_->skillController) return;
    for (const std::shared_ptr<Skill>& skill : Owner_->skillController->AllSkills)
        if (dynamic_cast<UltimateSkill*>(skill.get())) act(*skill);
}

void IncreaseExtra::Initialize(AbilityController&) {
    power_ = UpgradePowerSpell(PercentIncreaseDamaged);  // copied, because a copy applies its full factor
    uses_ = 0;
    ForEachUltimate([this](Skill& skill) { skill.OnUseSkill.Add<&IncreaseExtra::AddExtraPower>(this); });
}

void IncreaseExtra::Exit(AbilityController&) {
    ForEachUltimate([this](Skill& skill) { skill.OnUseSkill.Remove<&IncreaseExtra::AddExtraPower>(this); });
}

void IncreaseExtra::AddExtraPower(const std::shared_ptr<Skill>& skill) {
    for (const Ref<IVisitor>& modifier : power_.Modifier()) skill->AbilityController_->AddModifier(modifier);
    ++uses_;
    power_.modifierDamaged.factor =
        PercentIncreaseDamaged.modifierDamaged.factor + PercentFactorPerTick * static_cast<float>(uses_);
}

}  // namespace talvenor
