#include "battle/units/BaseCharacter.h"

#include "battle/presentation/ProfileDummyHero.h"
#include "battle/skills/SkillController.h"
#include "battle/units/AIController.h"
#include "battle/units/CharacterData.h"
#include "engine/scene/SceneObject.h"
#include "items/runes/RuneBehaviour.h"

namespace talvenor {

BaseCharacter::BaseCharacter() = default;
BaseCharacter::~BaseCharacter() = default;

int BaseCharacter::Id() const { return Data ? Data->Id() : configId_; }
bool BaseCharacter::IsRace(ERace flags) const { return Data && (Data->Races() & flags) == flags; }
bool BaseCharacter::IsClass(EClass flags) const { return Data && (Data->Classes() & flags) == flags; }
bool BaseCharacter::IsPlayerUnit() const { return Owner().tag == "Player"; }

WeaponRange BaseCharacter::weaponRange() const {
    return Data && Data->info.atkRange >= 2 ? WeaponRange::Ranger : WeaponRange::Melee;
}

BaseController& BaseCharacter::Controller() {
    if (!controller_) {
        controller_ = Owner().Get<BaseController>();
        if (!controller_) controller_ = &Owner().Add<AIController>();
    }
    return *controller_;
}

Ref<ProfileDummyHero> BaseCharacter::profileDummy() {
    if (!profileDummy_) profileDummy_ = Owner().GetInChildren<ProfileDummyHero>(true);
    return profileDummy_;
}

Ref<SceneObject> BaseCharacter::characterModel() { return Controller().characterModel(); }

Ref<SkillController> BaseCharacter::SkillController_() { return skillController; }

bool BaseCharacter::IsAbilityReadyToCast() { return skillController && skillController->IsCanUse(); }
bool BaseCharacter::IsDoneAllSkill() { return !skillController || skillController->IsDoneAllSkill(); }
bool BaseCharacter::IsPerformming() { return skillController && skillController->IsExecute(); }

void BaseCharacter::ClearAllCallback() {
    CCharacter::ClearAllCallback();
    auto clear = [](auto&... events) { (events.Clear(), ...); };
    clear(OnNormalAttackWhenDo, OnNormalAttackWhenHit, FDodgeNormalAttack, OnNormalAttackHitted,
          OnTakeNormalAttackData, DamageDealOnViaNormalAttack, OnCreatedNormalAttackData, NotifyDodge,
          OnRecalculateDamaged, OnCharacterReceiveDamage);
}

void BaseCharacter::OnDestroyed() {
    changeCounter.Raise();
    for (const auto& rune : listRunesActive) rune->OnDestroy();
    listRunesActive.clear();
}

}  // namespace talvenor
