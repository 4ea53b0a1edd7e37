#include "battle/synergies/SynergyAttacks.h"

#include <algorithm>
#include <utility>

#include "battle/skills/DescribeSkill.h"
#include "battle/units/BossCharacter.h"
#include "model/battle/SpecialUnits.h"

namespace talvenor::KSkill {
namespace {

/// Returns true for the two bosses that some synergies don't affect.
bool IsImmuneToSynergies(const Ref<ICharacter>& unit) {
    return unit.As<BossCharacter>() && (unit->Id() == kNagaQueen || unit->Id() == kLordOfFlames);
}

}  // namespace

void HumanSynergy::ModifyAttackData(Hero, Hero victim, BasicAttackData& attack) {
    if (victim && victim->IsSilenced()) attack.IncreaseAttackDamage(PercentModifyAttackDamged);
}

void BeastSynergy::DoMaxStack(const Ref<ICharacter>& unit, const Ref<ICharacter>& victim) {
    if (!ActionAtMaxStack || IsImmuneToSynergies(victim)) return;
    const Ref<Action> copy = CopyForBattle(ActionAtMaxStack);
    given_.push_back(copy);
    copy->Act(unit, {unit}, {});
}
void BeastSynergy::Reset() {
    TrackingCharacter::Reset();
    for (const Ref<Action>& copy : std::exchange(given_, {})) {
        if (!copy) continue;
        copy->Reset();
        GiveBack(copy);
    }
}

void WarlockSynergy::DoUpdate(Caster, const Characters& targets, float, const Visitors&) {
    if (IsCompleted) return;
    for (const Ref<ICharacter>& unit : targets)
        if (unit && unit->IsDied() == unit->IsGhosted())
            unit->SetFury(std::min(unit->Fury() + ManaReceive,
                                   std::max(unit->Fury(), static_cast<float>(unit->MaxFury()))));
}

void UndeadSynergy::Act(Caster, const Characters& targets, const Visitors&) {
    if (std::ranges::any_of(targets, IsImmuneToSynergies)) return;
    for (const Ref<ICharacter>& unit : targets)
        if (unit) unit->JustReceiveHP(-unit->CurrentHp() * (1 - PercentHPSet));
}

}  // namespace talvenor::KSkill

namespace talvenor {
using namespace KSkill;
DESCRIBE(HumanSynergy, MEMBERS(PercentModifyAttackDamged));
DESCRIBE(BeastSynergy, Extends<TrackingCharacter>(), MEMBERS(ActionAtMaxStack));
DESCRIBE(WarlockSynergy, MEMBERS(ManaReceive));
DESCRIBE(UndeadSynergy, MEMBERS(PercentHPSet));
}  // namespace talvenor
