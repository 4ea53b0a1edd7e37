#include "battle/actions/Marks.h"

#include "battle/skills/BaseAbility.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/CCharacter.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

namespace KSkill {

void MarkedCharacter::Act(Caster by, const Characters& targets, const Visitors&) {
    caster = by;
    counterTargetTrigger = 0;
    for (size_t i = 0; i < targets.size(); ++i) {
        if (!targets[i]) continue;
        AddAbility(targets[i]);
        beAdded.push_back(targets[i]);
    }
}

void MarkedCharacter::AddAbility(const Ref<ICharacter>& target) {
    if (AllAbilitiesWhenTrigger.empty()) return;
    ++counterTargetTrigger;
    StartAbilities(AllAbilitiesWhenTrigger, caster, target, TypeAddAbility_, TypeMarker_, EffectOnMarker);
    if (counterTargetTrigger == static_cast<int>(beAdded.size())) IsCompleted = true;
}

}  // namespace KSkill

void AcuityElement::IncreaseStack() {
    ++CurrentJavelin_;
    Ref<SceneObject> javelin = JavelinFX ? JavelinFX->SpawnOn(target->GetTransform()) : nullptr;
    if (!javelin) return;
    static Random random;  // looks only
    javelin->transform.SetLocalPosition({0.1f, 1, 0.7f});
    javelin->transform.SetLocalEulerAngles({static_cast<float>(random.Int(0, 15)),
                                            static_cast<float>(random.Int(140, 190)),
                                            static_cast<float>(random.Int(170, 190))});
}

bool AcuityManager::ApplyAcuity(const Ref<ICharacter>& target, const AcuityElement& original) {
    if (const std::shared_ptr<AcuityElement> live = AllAcuityElement.Get(target)) {
        live->IncreaseStack();
        return live->IsTrigger();
    }
    auto element = MakePooled<AcuityElement>(original);
    element->target = target;
    element->CurrentJavelin_ = 0;
    element->CurrentTime_ = 0;
    AllAcuityElement[target] = element;
    element->IncreaseStack();
    return false;
}

const std::vector<std::shared_ptr<AcuityElement>>& AcuityManager::DoUpdate(float deltaTime) {
    ready_.clear();
    for (const auto& [unit, element] : AllAcuityElement) {
        element->CurrentTime_ += deltaTime;
        if (element->IsTrigger()) ready_.push_back(element);
    }
    return ready_;
}

void AcuityManager::RemoveAcuity(const Ref<ICharacter>& target) {
    if (const std::shared_ptr<AcuityElement> element = AllAcuityElement.Get(target)) {
        if (element->JavelinFX && target) element->JavelinFX->RemoveFrom(target->GetTransform());
        AllAcuityElement.Remove(target);
    }
}

int AcuityManager::JavelinsIn(const Ref<ICharacter>& target) const {
    const std::shared_ptr<AcuityElement> element = AllAcuityElement.Get(target);
    return element ? element->CurrentJavelin_ : 0;
}

using KSkill::MarkedCharacter;
DESCRIBE(MarkedCharacter, Member<&Self::IsResetWhenEndSkill>(), Member<&Self::EffectOnMarker>(),
         Member<&Self::TypeAddAbility_>("TypeAddAbility"), Member<&Self::TypeMarker_>("TypeMarker"),
         Member<&Self::AllAbilitiesWhenTrigger>());
DESCRIBE(AcuityElement, Member<&Self::JavelinFX>(), Member<&Self::Amount>(), Member<&Self::TotalTime>());

}  // namespace talvenor
