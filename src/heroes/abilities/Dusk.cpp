#include "heroes/abilities/Dusk.h"

#include <algorithm>

#include "battle/services/SkillDamage.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/synergies/RaceCounter.h"
#include "engine/core/Pooled.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(AcuityElement, MEMBERS(JavelinFX, Amount, TotalTime));
DESCRIBE(DuskAbility1,
         MEMBERS(AcuityConfig, DamagePerJavelin, DmgType, IsLevel2, PercentDefense, IsLevel3, Stun,
                 withdrawJavelinVfxSettings));

void DuskAbility1::Initialize(AbilityController&) {
    AcuityManager_ = {};
    weakened_.ForgetAll();
    if (!Owner_) return Completed();
    blows_.AddOnce(this, Owner_);
    if (Owner_->skillController)
        Owner_->skillController->OnAnotherAbility.Add<&DuskAbility1::IncreaseStackFromAnotherSkill>(this);
}

void DuskAbility1::Exit(AbilityController&) {
    pierced_.Clear(this);
    blows_.Clear(this);
    if (Owner_ && Owner_->skillController)
        Owner_->skillController->OnAnotherAbility.Remove<&DuskAbility1::IncreaseStackFromAnotherSkill>(this);
}

void DuskAbility1::IncreaseStackFromAnotherSkill(const Ref<IAbilityExecuter>&, const Characters& targets) {
    for (const Ref<ICharacter>& target : Characters(targets)) AddJavelin(target);
}

void DuskAbility1::AddJavelin(const Ref<ICharacter>& target) {
    if (!target || target->IsDied()) return;
    pierced_.AddOnce(this, target);
    if (!AcuityManager_.ApplyAcuity(target, AcuityConfig)) {
        if (IsLevel2) Weaken(target);
        OnAddAcuityToTarget(target);
        return;
    }
    WithdrawJavelin(target);
    LoseJavelins(target);
    TurnOff(withdrawJavelinVfxSettings);
    SpawnOn(withdrawJavelinVfxSettings, target);
}

void DuskAbility1::LoseJavelins(const Ref<ICharacter>& target) {
    weakened_.TakeBack(target);
    AcuityManager_.RemoveAcuity(target);
    OnRemoveAcuityFromTarget(target);
}

void DuskAbility1::Weaken(const Ref<ICharacter>& target) {
    const auto given =
        std::ranges::find(weakened_.Entries(), target, [](const auto& entry) { return entry.unit; });
    if (given == weakened_.Entries().end())
        weakened_.Add(target, Stat::Defense,
                      MakePooled<SoftCCValueTimer>(AcuityConfig.TotalTime, PercentDefense, 0.0f), Owner_);
    else
        given->token->percent = PercentDefense * static_cast<float>(AcuityManager_.JavelinsIn(target));
}

void DuskAbility1::WithdrawJavelin(const Ref<ICharacter>& target) {
    if (!target->IsTargetable()) return;
    const Visitors& power = Controller_->GetAllModifier();
    const FlatValue each = DamagePerJavelin / 100 * Owner_->AttackDamage();
    const FlatValue all = each.Accept(power) * static_cast<float>(AcuityManager_.JavelinsIn(target));
    all.AcceptWithData(power, target);  // the signature item deals its own damage in this call
    const Ref<BaseCharacter> unit = target.As<BaseCharacter>();
    const float counter = RaceCounter::GetFactor(Owner_->Races(), unit->Races()) + Owner_->RaceCounterFactor;
    SkillDamage::DealExactly(Owner_, unit, static_cast<float>(RoundHalfEven(all * (1 + counter))), DmgType);
    if (IsLevel3 && unit->IsAlive()) unit->DoStun(MakePooled<CCValueTimer>(Stun.value_), Owner_);
}

// --- For the signature item

void DuskSign30Ability1DamageNormalize::LoadData(const Ref<BaseCharacter>& owner, float percentBonusByMaxHp,
                                                 float percentAttackDamageCap) {
    Owner_ = owner;
    percentBonusByMaxHp_ = percentBonusByMaxHp;
    percentAttackDamageCap_ = percentAttackDamageCap;
}

float DuskSign30Ability1DamageNormalize::CalculateExtraWithData(const FlatValue&, const Ref<Object>& data) {
    const Ref<BaseCharacter> unit = data.As<BaseCharacter>();
    if (!unit || !Owner_) return 0;
    const float cap = Owner_->AttackDamage() * percentAttackDamageCap_ / 100;
    const float bonus = std::min(percentBonusByMaxHp_ * static_cast<float>(unit->MaxHP()) / 100, cap);
    SkillDamage::Deal(Owner_, unit, std::max(0.0f, bonus), DamageType::Magical);
    return 0;
}

// --- The javelins

void AcuityElement::IncreaseStack() {
    ++CurrentJavelin_;
    Ref<SceneObject> javelin = SpawnOn(JavelinFX, target);
    if (!javelin) return;
    static Random random;  // only for effects, so it is separate from the battle's random numbers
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

}  // namespace talvenor
