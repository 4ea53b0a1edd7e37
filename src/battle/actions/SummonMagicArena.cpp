#include "battle/actions/SummonMagicArena.h"

#include "battle/presentation/Shaker.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/units/BaseCharacter.h"

namespace talvenor::KSkill {

void SummonMagicArena::CopyParts() {
    CopyForBattle(BuffsWhenIntoPlace);
    CopyForBattle(BuffsInplace);
    CopyForBattle(BuffsWhenComplete);
}

void SummonMagicArena::Act(Caster caster, const Characters&, const Visitors&) {
    casterCaching_ = caster;
    IsCompleted = false;
}
void SummonMagicArena::ExecuteCharacterIntoPlace(Caster caster, const Characters& came,
                                                 const Visitors& extra) {
    if (!came.empty()) ActAll(BuffsWhenIntoPlace, caster, came, extra);
}
void SummonMagicArena::ExecuteCharacterInPlace(Caster caster, const Characters& inside,
                                               const Visitors& extra) {
    ActAll(BuffsInplace, caster, inside, extra);
}
void SummonMagicArena::ExecuteCharacterMoveToOutSide(Caster caster, const Characters& went,
                                                     const Visitors& extra) {
    if (went.empty()) return;
    for (const std::vector<Ref<Action>>* actions : {&BuffsWhenIntoPlace, &BuffsInplace})
        for (const Ref<Action>& action : *actions)
            if (action) action->Remove(caster, went, extra);
}
void SummonMagicArena::ExecuteWhenCompleted(Caster caster, const Characters& inside, const Visitors& extra) {
    Shaker::Shake(CameraShakeWhenCompleted);
    ActAll(BuffsWhenComplete, caster, inside, extra);
    ExecuteCharacterMoveToOutSide(caster, inside, {});
}
void SummonMagicArena::Remove(Caster caster, const Characters& targets, const Visitors& extra) {
    ExecuteCharacterMoveToOutSide(caster, targets, extra);
}
void SummonMagicArena::Reset() {
    ExecuteCharacterMoveToOutSide(casterCaching_, CharacterInPlace, {});
    CharacterInPlace.clear();
    IsCompleted = false;
    currentOverTime = 0;
    amount = 0;
}

void IceField::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    SummonMagicArena::Act(caster, targets, extra);
    const Ref<BaseCharacter> unit = caster.As<BaseCharacter>();
    if (const Ref<SkillController> skills = unit ? unit->SkillController_() : nullptr)
        skills->DoAbilityFromAnotherAbilityHit(caster, targets, unit->GetPowerSpellFactor());
}

}  // namespace talvenor::KSkill

namespace talvenor {
using namespace KSkill;
DESCRIBE(SummonMagicArena, Extends<BuffInsideShape>(),
         MEMBERS(BuffsWhenIntoPlace, BuffsInplace, BuffsWhenComplete, CameraShakeWhenCompleted));
DESCRIBE(IceField, Extends<SummonMagicArena>());
}  // namespace talvenor
