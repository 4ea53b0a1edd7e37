#include "heroes/abilities/Dorivida.h"

#include <algorithm>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseController.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(DorividaAbility1, MEMBERS(AOE, Damaged, VFXAtSpec, PercentDamaged, SilientTime));
DESCRIBE(DorividaUltimateAbility,
         MEMBERS(silentGenusTerm, ultSilentConfig, flyToTargetConfig, dorividaTrailVfxSettings));

// --- Ability "Low Sweep"

void DorividaEmpowerAttack::DoAttack(const Ref<IDamagedAble>& target, const BasicAttack& attack) {
    attack->dmgDealt += PercentDamaged * attack->dmgDealt;
    if (CallBack_) CallBack_(target, attack);
    MeleeAttack::DoAttack(target, attack);
}

void DorividaAbility1::Initialize(AbilityController&) {
    if (!Owner_) return Completed();
    const auto blow = MakePooled<DorividaEmpowerAttack>();
    blow->PercentDamaged = PercentDamaged;
    blow->CallBack_ = [this](const Ref<IDamagedAble>& victim, const BasicAttack&) { Splash(victim); };
    Owner_->Controller().AttackType_ = blow;
}

void DorividaAbility1::Splash(const Ref<IDamagedAble>& victim) {
    if (isCompleted_ || !Owner_) return;  // only the first blow of each use counts
    Completed();
    Characters around = Find(AOE);
    if (const auto at = std::ranges::find(around, victim); at != around.end()) {
        around.erase(at);
        if (SilientTime > 0) victim->DoSilent(MakePooled<CCValueTimer>(SilientTime), Owner_);
    }
    SpawnAt(VFXAtSpec, Owner_->Position());
    if (Damaged) Damaged->Act(Owner_, around, Controller_ ? Controller_->GetAllModifier() : Visitors());
}

void DorividaAbility1::Exit(AbilityController&) {
    if (Owner_) Owner_->Controller().AttackType_ = MakePooled<MeleeAttack>();
}

// --- Ultimate "Hush"

// Uses the modifiers of this cast, which come from the signature item, but not the hero's own skill power.
void DorividaUltimateAbility::Initialize(AbilityController& controller) {
    TurnOff(dorividaTrailVfxSettings);
    if (!Owner_ || !flyToTargetConfig) return Completed();
    Characters silenced = Find(silentGenusTerm);
    std::erase_if(silenced, [](const Ref<ICharacter>& unit) { return unit->IsDied(); });
    if (ultSilentConfig) ultSilentConfig->Act(Owner_, silenced, {});
    flyToTargetConfig->Start(Owner_, {Owner_}, controller.dameModifyerByCasting);
    if (flyToTargetConfig->targetMoveTo)
        ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), Find(flyToTargetConfig->targetMoveTo));
    SpawnOn(dorividaTrailVfxSettings, Owner_, true);
}

void DorividaUltimateAbility::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    flyToTargetConfig->DoUpdate(Owner_, {Owner_}, deltaTime, controller.dameModifyerByCasting);
    if (flyToTargetConfig->IsCompleted) Completed();
}

void DorividaUltimateAbility::Exit(AbilityController&) {
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    if (flyToTargetConfig) flyToTargetConfig->Reset();
}

float DorividaUltimateDamageNormalize::CalculateExtraWithData(DamagedHasVistior&, const Ref<Object>& data) {
    if (const Ref<ICharacter> unit = data.As<ICharacter>())
        unit->Give(Stat::Defense,
                   MakePooled<SoftCCValueTimer>(AbilityManager::TIME_BATTLE, -percentReduceDefense, 0.0f),
                   dorividaSign0);
    return 0;
}

}  // namespace talvenor
