#include "heroes/abilities/Dinger.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/targeting/TargetableSystem.h"
#include "battle/units/AIController.h"
#include "engine/core/Pooled.h"
#include "engine/core/Reused.h"

namespace talvenor {

DESCRIBE(DingerAbility1, Member<&Self::Term_>("_Term"), Member<&Self::SubTerm_>("_SubTerm"),
         Member<&Self::Knot_>("_Knot"), Member<&Self::Damaged_>("_Damaged"),
         Member<&Self::VFxHit_>("_VFxHit"), MEMBERS(StunTime));
DESCRIBE(DingerParabolType, Extends<KSkill::ParabolType>());
DESCRIBE(DingerUltimateAbility, MEMBERS(TargetFinder), Member<&Self::ConfigRipple_>("_ConfigRipple"),
         MEMBERS(AmountRocket, Interval, WhenHit), Member<&Self::GenusBonus_>("_GenusBonus"),
         MEMBERS(IsLevel2), Member<&Self::ActionLv2_>("_ActionLv2"), Member<&Self::ActionLv3_>("_ActionLv3"));

// --- Ability "Hot Potato"

void DingerAbility1::Initialize(AbilityController& controller) {
    BeHitted_.clear();
    other_ = Init ? Init() : nullptr;
    current_ = other_ ? other_.get() : &Knot_;
    current_->OnHits.Remove<&DingerAbility1::Hit>(this);
    current_->OnHits.Add<&DingerAbility1::Hit>(this);
    current_->Owner = Owner_;
    current_->CreateNew(Owner_ ? Find(Term_, controller.Marker()->Position()) : Characters());
    current_->Launch();
}

void DingerAbility1::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    if (current_->IsCompletedWhenAllProjectileHit()) return Completed();
    current_->DoUpdate(deltaTime);
}

void DingerAbility1::Hit(const Ref<ICharacter>&, const Characters& hits, KSkill::Projectile&) {
    if (!Owner_) return;
    const Visitors power = Controller_->GetAllModifier();  // a copy: hits may call GetAllModifier again
    const int team = FinderCharacter::TeamOf(Owner_);
    Characters struck;
    for (const Ref<ICharacter>& unit : hits) {
        if (!unit || unit->IdTeam() == team || std::ranges::find(BeHitted_, unit) != BeHitted_.end())
            continue;
        BeHitted_.push_back(unit);
        struck.push_back(unit);
    }
    for (const Ref<ICharacter>& unit : struck) {
        if (!unit) continue;
        SpawnAt(VFxHit_, unit->Position());
        if (StunTime > 0) unit->DoStun(MakePooled<CCValueTimer>(StunTime.Accept(power)), Owner_);
        if (Damaged_ && SubTerm_) Damaged_->Act(Owner_, Find(SubTerm_, unit->Position()), power);
    }
    if (Owner_ && Owner_->skillController)
        Owner_->skillController->DoAbilityFromAnotherAbilityHit(Owner_, struck, power);
}

void DingerAbility1::Exit(AbilityController&) {
    if (current_) {
        current_->OnHits.Remove<&DingerAbility1::Hit>(this);
        current_->Reset();
    }
    current_ = nullptr;
    other_ = nullptr;
    BeHitted_.clear();
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
}

// --- Ultimate "Special Delivery"

/// Returns a place beside Dinger. It doesn't depend on where his model's hands are.
Vector3 DingerParabolType::PositionLaunched() const {
    constexpr float kArm = 0.4f;
    return ParabolType::PositionLaunched() + Vector3{IndexRocket % 2 ? kArm : -kArm, 0, 0};
}

void DingerUltimateAbility::Initialize(AbilityController& controller) {
    RippleInGame_.clear();
    target_ = nullptr;
    currentTime_ = 0;
    amountIncrease_ = 0;
    isInterrupted_ = false;
    power_ = controller.GetAllModifier();
    if (GenusBonus_) CountMachines();
    targets_ = Find(TargetFinder);
    if (targets_.empty()) return Completed();
    Aim(targets_.front());
    CreateRipple({target_});
}

void DingerUltimateAbility::CountMachines() {
    const auto isMachine = [](BaseCharacter& unit) { return unit.Classes() == EClass::Mech; };
    for (const Ref<AIController>& hero : GameManager::instance->heroesManager->listHeroOnBeginBattle)
        if (hero && isMachine(*hero->Character())) ++amountIncrease_;
    if (amountIncrease_ > 0 && Owner_ && isMachine(*Owner_)) --amountIncrease_;
}

void DingerUltimateAbility::Aim(const Ref<ICharacter>& target) {
    target_ = target;
    TargetableSystem::Instance().SkillTarget(Owner_->UDID, target->UDID);
}

void DingerUltimateAbility::UpdateTarget() {
    const Characters found = Find(TargetFinder);
    if (found.empty()) return;  // the rockets fly on to where the target died
    TargetableSystem::Instance().SkillRemove_(Owner_->UDID);
    targets_ = found;
    Aim(found.front());
    for (const auto& salvo : RippleInGame_)
        for (const auto& rocket : salvo->Projectiles) {
            auto* path = dynamic_cast<ParabolTrajectory*>(rocket->Path());
            if (!path || path->IsCompleted()) continue;
            rocket->Target = target_;
            path->Redirect(&target_->Owner());
        }
}

void DingerUltimateAbility::CreateRipple(const Characters& targets) {
    const auto salvo = MakeReused<DingerParabolType>();
    *salvo = ConfigRipple_;
    salvo->Owner = Owner_;
    salvo->IndexRocket = static_cast<int>(RippleInGame_.size()) + 1;
    RippleInGame_.push_back(salvo);
    salvo->OnHits.Add<&DingerUltimateAbility::OnHit>(this);
    salvo->CreateNew(targets);
    salvo->Launch();
}

void DingerUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    if (!Owner_) return Completed();
    currentTime_ += deltaTime;
    isInterrupted_ |= Owner_->IsDied() || KRules::IsInterup(Owner_);
    if (!target_ || target_->IsDied()) UpdateTarget();
    const auto due = static_cast<size_t>(AmountRocket + amountIncrease_);
    if (currentTime_ >= Interval && RippleInGame_.size() < due && !isInterrupted_) {
        currentTime_ = 0;
        CreateRipple(targets_);
    }
    bool haveLanded = true;
    for (size_t i = 0; i < RippleInGame_.size(); ++i) {
        const auto salvo = RippleInGame_[i];
        if (salvo->IsCompletedWhenAllProjectileHit()) continue;
        haveLanded = false;
        salvo->DoUpdate(deltaTime);
    }
    if (haveLanded && (isInterrupted_ || RippleInGame_.size() >= due)) Completed();
}

int DingerUltimateAbility::FindIndexProjectileHit(const KSkill::Projectile& rocket) const {
    const auto holds = [&](const std::shared_ptr<DingerParabolType>& salvo) {
        return std::ranges::any_of(salvo->Projectiles,
                                   [&](const auto& each) { return each.get() == &rocket; });
    };
    const auto at = std::ranges::find_if(RippleInGame_, holds);
    return at == RippleInGame_.end() ? -1 : static_cast<int>(at - RippleInGame_.begin());
}

void DingerUltimateAbility::OnHit(const Ref<ICharacter>& owner, const Characters& hits,
                                  KSkill::Projectile& rocket) {
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), hits);
    const bool isBonus = IsLevel2 && FindIndexProjectileHit(rocket) >= AmountRocket;
    if (const Ref<KSkill::Action> action = isBonus ? ActionLv2_ : WhenHit) {
        action->Act(owner, hits, power_);
        Hitted_(owner, hits, rocket, action, power_);
    }
    if (ActionLv3_) ActionLv3_->Act(owner, hits, power_);
}

void DingerUltimateAbility::Exit(AbilityController&) {
    for (const auto& salvo : RippleInGame_) {
        salvo->OnHits.Remove<&DingerUltimateAbility::OnHit>(this);
        salvo->Reset();
    }
    RippleInGame_.clear();
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    if (Owner_ && TargetableSystem::HasInstance()) TargetableSystem::Instance().SkillRemove_(Owner_->UDID);
}

}  // namespace talvenor
