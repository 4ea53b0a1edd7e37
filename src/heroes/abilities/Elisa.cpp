#include "heroes/abilities/Elisa.h"

#include <algorithm>

#include "battle/actions/UnitMotions.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/CBehaviour.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillManager.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseAIBehavior.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(ElisaUltimateAbility,
         MEMBERS(ultTargetFinder, poitionToTele, delayBeforeTele, delayEndVfxOnMarkedTarget,
                 vfxAtTelePositionSettings, vfxOnMarkedTargetSettings));
DESCRIBE(ElisaPassive1Level1, MEMBERS(MaxPercentIncrease, MinPercentIncrease, MaxPercentHp, MinpercentHp));
DESCRIBE(ElisaPassive1Level3, Extends<ElisaPassive1Level1>(), MEMBERS(upgradePowerSpell));

static const SkillClass<ElisaUltimate> elisaUltimate(SkillType::ElisaUltimate);

void ElisaUltimate::DoUseSkill() {
    if (owner && Perform) {
        owner->DoIgnored(MakePooled<CCConst_>(Perform->TotalTime), this);
        owner->DoCantBeChosen(MakePooled<CCConst_>(Perform->TotalTime), this);
    }
    UltimateSkill::DoUseSkill();
}

// --- Ultimate "Blink of an Eye"

Ref<ICharacter> ElisaUltimateAbility::FindTarget() const {
    const Characters found = Find(ultTargetFinder);
    return found.empty() ? nullptr : found.front();
}

void ElisaUltimateAbility::Initialize(AbilityController&) {
    currentOverTime_ = 0;
    isTeleported_ = false;
    target_ = FindTarget();
    if (!target_) return Completed();
    SpawnOn(vfxOnMarkedTargetSettings, target_);
}

void ElisaUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    currentOverTime_ += deltaTime;
    if (!isTeleported_ && currentOverTime_ >= delayBeforeTele) {
        if (!Owner_ || Owner_->IsDied()) return Completed();
        if (target_ && target_->IsAlive()) return Teleport();
        target_ = FindTarget();
        if (!target_) Completed();
    }
    if (isTeleported_ && currentOverTime_ >= delayBeforeTele + delayEndVfxOnMarkedTarget) Completed();
}

void ElisaUltimateAbility::Teleport() {
    isTeleported_ = true;
    const Vector3 place = poitionToTele ? poitionToTele->Func(Owner_, target_) : Owner_->Position();
    SpawnAt(vfxAtTelePositionSettings, place);
    BaseAIBehavior::SetTarget(*Owner_, target_);
    Owner_->SetPosition(Displacement::Begin(Owner_, place));
    Owner_->nextMovePos = Owner_->GridPoint();
    Owner_->GetTransform().LookAt(target_->Position());
}

// --- For the signature item

void ElisaUltimateDamageNormalize::LoadData(const Ref<BaseCharacter>& owner, float percentDameBonusOnMain,
                                            float percentDameOnMarkedTarget,
                                            const Ref<BaseCharacter>& markedTarget, int totalUltExtraTarget,
                                            float percentHpMainForUltOthers, float percentDameUltOthers,
                                            const std::shared_ptr<VFXSettings>& ultDameVfxSettings) {
    Owner_ = owner;
    percentDameBonusOnMain_ = percentDameBonusOnMain;
    percentDameOnMarkedTarget_ = percentDameOnMarkedTarget;
    markedTarget_ = markedTarget;
    totalUltExtraTarget_ = totalUltExtraTarget;
    percentHpMainForUltOthers_ = percentHpMainForUltOthers;
    percentDameUltOthers_ = percentDameUltOthers;
    ultDameVfxSettings_ = ultDameVfxSettings;
}

float ElisaUltimateDamageNormalize::CalculateExtraWithData(DamagedHasVistior& x, const Ref<Object>& data) {
    const Ref<ICharacter> victim = data.As<ICharacter>();
    if (!victim) return Result(0);
    const float damage = x.value_;
    if (totalUltExtraTarget_ > 0 && victim->CurrentHpPercent() < percentHpMainForUltOthers_)
        HurtTheWeakest(victim, damage * percentDameUltOthers_ / 100);
    float more = 0;
    if (markedTarget_ && victim == markedTarget_)
        more = damage * percentDameBonusOnMain_ / 100;
    else if (markedTarget_)
        CreateDamage(markedTarget_, damage * percentDameOnMarkedTarget_ / 100);
    ShowHit(victim);
    return Result(more);
}

void ElisaUltimateDamageNormalize::HurtTheWeakest(const Ref<ICharacter>& victim, float damage) const {
    constexpr float kEverywhere = 7;
    Characters others;
    if (Owner_)
        FinderCharacter::FindAOECharacter(Owner_, Owner_->Position(), kEverywhere, RelationShip::Enemies,
                                          others);
    std::erase(others, victim);
    FinderCharacter::Rank(others, totalUltExtraTarget_, [](const ICharacter& a, const ICharacter& b) {
        return a.CurrentHp() < b.CurrentHp();
    });
    for (const Ref<ICharacter>& unit : others) CreateDamage(unit, damage);
}

void ElisaUltimateDamageNormalize::CreateDamage(const Ref<ICharacter>& unit, float damage) const {
    SkillDamage::Deal(Owner_, unit, damage, DamageType::Physical);
    ShowHit(unit);
}

void ElisaUltimateDamageNormalize::ShowHit(const Ref<ICharacter>& unit) const {
    SpawnOn(ultDameVfxSettings_, unit, true);
}

// --- Ability "Weak Spot"

void ElisaPassive1Level1::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    Raise(0);
    DoUpdate(caster, targets, 0, extra);
}

void ElisaPassive1Level1::DoUpdate(KSkill::Caster caster, const Characters& targets, float, const Visitors&) {
    const auto low = std::ranges::find_if(targets, [this](const Ref<ICharacter>& unit) {
        return unit && unit->CurrentHpPercent() <= MaxPercentHp;
    });
    const bool isLow = low != targets.end();
    if (isLow) target_ = *low;
    if (isLow != bonused_.Units().empty()) return;
    if (isLow) return bonused_.Add(this, caster);
    bonused_.Clear(this);
    Raise(0);
}

float ElisaPassive1Level1::Calculate() const {
    const float hp = target_ ? target_->CurrentHpPercent() : MaxPercentHp;
    if (hp >= MaxPercentHp) return 0;
    const float health = std::clamp((hp - MinpercentHp) / (MaxPercentHp - MinpercentHp), 0.0f, 1.0f);
    return MinPercentIncrease + (1 - health) * (MaxPercentIncrease - MinPercentIncrease);
}

void ElisaPassive1Level1::ModifyNormalAttack(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&,
                                             BasicAttackData& attack) {
    Raise(Calculate());
    attack.dmgDealt *= 1 + currentPercent_;
}

void ElisaPassive1Level1::Reset() {
    currentPercent_ = 0;
    target_ = nullptr;
    bonused_.Clear(this);
}

void ElisaPassive1Level3::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    Reset();
    elisa_ = caster.As<ICharacter>();
    upgrade_ = MakePooled<UpgradePowerSpell>();
    *upgrade_ = upgradePowerSpell;
    upgrade_->modifierDamaged.EndNormalize();
    upgrade_->modifierCCTimer.EndNormalize();
    ElisaPassive1Level1::Act(caster, targets, extra);
    if (elisa_) elisa_->AddUpgradePowerSpell(this, upgrade_);
}

void ElisaPassive1Level3::Raise(float share) {
    ElisaPassive1Level1::Raise(share);
    if (upgrade_) upgrade_->UpdateFactor(1 + share);
}

void ElisaPassive1Level3::Reset() {
    ElisaPassive1Level1::Reset();
    if (elisa_ && upgrade_) elisa_->RemoveUPgradePowerSpell(this, upgrade_);
    elisa_ = nullptr;
    upgrade_ = nullptr;
}

}  // namespace talvenor
