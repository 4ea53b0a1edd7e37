#include "heroes/abilities/Chiron.h"

#include "battle/hud/HUDTextManager.h"
#include "battle/services/HealingSystem.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/values/TakeOutIf.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(ChironShield, Extends<KSkill::CreateShield>(),
         MEMBERS(PercentHPBasedOn, PercentReflectionDamaged, TypeReflection),
         Member<&Self::ReflecBonus_>("_ReflecBonus"));
DESCRIBE(ChironAbility1, MEMBERS(MaxStack, StackTrigger), Member<&Self::Shield_>("_Shield"));
DESCRIBE(ChironUltimateAbility,
         MEMBERS(Targets, PercentHealing, PercentExtra, PercentExtraHealChiron, RangeTaunt, TimeTaunt),
         Member<&Self::HealingEFfect_>("_HealingEFfect"), Member<&Self::EffectOnChiron_>("_EffectOnChiron"));

// --- The shield

float ChironShield::CalculateFlatValueFromAttribute(KSkill::Caster caster, const Visitors& extra) {
    extra_ = extra;
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    return unit ? ShieldValue(PercentHPBasedOn * static_cast<float>(unit->MaxHP())).Accept(extra) : 0;
}

float ChironShield::Absorb(Shield& shield, Unit attacker, Unit victim, DamagedHasVistior& hit) {
    if (attacker && victim && PercentReflectionDamaged > 0) Reflect(attacker, victim);
    return CreateShield::Absorb(shield, attacker, victim, hit);
}

void ChironShield::Reflect(Unit attacker, Unit victim) const {
    const Ref<BaseCharacter> unit = attacker.As<BaseCharacter>();
    if (!unit || unit->IsDied()) return;
    const float share = PercentReflectionDamaged.Accept(extra_) + ReflecBonus_ * static_cast<float>(Amount_);
    const DamagedHasVistior damage(share * static_cast<float>(victim->MaxHP()), TypeReflection);
    const ResultDamaged result =
        unit->OnTakeDamagedIgnoreNotify({.amount = damage.Accept(extra_) * SkillDamage::Factor(victim, unit),
                                         .type = TypeReflection,
                                         .attacker = victim.As<BaseCharacter>()});
    HUDTextManager::SpawnHUD(result, unit->Position());
}

// --- Ability "Learning by Pain"

void ChironAbility1::Initialize(AbilityController&) {
    lessons_ = 0;
    if (!Owner_) return Completed();
    blows_.AddOnce(this, Owner_);
}

void ChironAbility1::IncreaseConquest(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&,
                                      BasicAttackData&) {
    if (lessons_ >= MaxStack) return;
    ++lessons_;
    if (StackTrigger > 0 && lessons_ % StackTrigger == 0) GiveShield(lessons_ / StackTrigger);
}

void ChironAbility1::GiveShield(int number) {
    const Ref<ChironShield> shield = CopyForBattle(Shield_);
    if (!shield) return;
    shield->Amount_ = number;
    shields_.push_back(shield);
    shield->Start(Owner_, {Owner_}, Controller_->GetAllModifier());
}

void ChironAbility1::DoUpdate(AbilityController& controller, float deltaTime) {
    const auto isOver = [&](Ref<ChironShield> shield) {
        shield->DoUpdate(Owner_, {Owner_}, deltaTime, controller.GetAllModifier());
        return shield->IsCompleted || !shield->IsContains(Owner_);
    };
    TakeOutIf(shields_, isOver, [&](const Ref<ChironShield>& shield) {
        shield->Reset();
        GiveBack(shield);
    });
}

void ChironAbility1::Exit(AbilityController&) {
    blows_.Clear(this);
    for (const Ref<ChironShield>& shield : shields_) {
        shield->Reset();
        GiveBack(shield);
    }
    shields_.clear();
}

// --- The ultimate

void ChironUltimateAbility::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    if (Owner_) DoActions(controller, deltaTime);
    Completed();
}

int ChironUltimateAbility::SpendLessons() const {
    if (!Owner_->skillController) return 0;
    const auto skill = Owner_->skillController->FindSkillBasedOnAbility(typeid(ChironAbility1));
    if (!skill || !skill->AbilityController_) return 0;
    const auto lessons = skill->AbilityController_->CurrentState().As<ChironAbility1>();
    return lessons ? lessons->TakeLessons() : 0;
}

void ChironUltimateAbility::DoActions(AbilityController& controller, float) {
    SpawnOn(EffectOnChiron_, Owner_);
    const float share = PercentHealing + static_cast<float>(SpendLessons()) * PercentExtra;
    if (PercentExtraHealChiron > 0)
        HealingSystem::Heal(Owner_, {Owner_}, share * Owner_->AttackDamage() * PercentExtraHealChiron, {}, 0);
    const Characters pupils = Find(Targets, controller.Marker()->Position());
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), pupils);
    for (const Ref<ICharacter>& unit : pupils) {
        if (!unit) continue;
        HealingSystem::Heal(Owner_, {unit}, share * unit->AttackDamage(), {}, 0);
        SpawnOn(HealingEFfect_, unit, true);
    }
    if (RangeTaunt < 1) return;
    Characters enemies;
    FinderCharacter::FindAOECharacter(Owner_, Owner_->Position(), static_cast<float>(RangeTaunt),
                                      RelationShip::Enemies, enemies);
    for (const Ref<ICharacter>& enemy : enemies) enemy->DoTaunt(MakePooled<CCValueTimer>(TimeTaunt), Owner_);
}

}  // namespace talvenor
