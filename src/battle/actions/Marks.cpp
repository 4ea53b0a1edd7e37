/*
 * Starts the configured abilities on each target, with the marker effect passed along. Act stores
 * the caster first, because AddAbility reads it from the field, and then handles the targets one
 * by one, skipping null ones.
 */
#include "battle/actions/Marks.h"

#include "battle/skills/BaseAbility.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/CCharacter.h"

namespace talvenor {

namespace KSkill {

void MarkedCharacter::Act(Caster by, const Characters& targets, const Visitors&) {
    caster = by;
    // Counts from zero again for each use of the action.
    counterTargetTrigger = 0;
    for (size_t i = 0; i < targets.size(); ++i) {
        if (!targets[i]) continue;
        AddAbility(targets[i]);
        beAdded.push_back(targets[i]);
    }
}

void MarkedCharacter::AddAbility(const Ref<ICharacter>& target) {
    // With no abilities configured, the target is neither counted nor marked, though Act still
    // lists it in beAdded.
    if (AllAbilitiesWhenTrigger.empty()) return;
    ++counterTargetTrigger;
    StartAbilities(AllAbilitiesWhenTrigger, caster, target, TypeAddAbility_, TypeMarker_, EffectOnMarker);
    if (counterTargetTrigger == static_cast<int>(beAdded.size())) IsCompleted = true;
}

}  // namespace KSkill

using KSkill::MarkedCharacter;
DESCRIBE(MarkedCharacter, MEMBERS(IsResetWhenEndSkill, EffectOnMarker),
         Member<&Self::TypeAddAbility_>("TypeAddAbility"), Member<&Self::TypeMarker_>("TypeMarker"),
         MEMBERS(AllAbilitiesWhenTrigger));

}  // namespace talvenor
