#include "heroes/abilities/Bomber.h"

#include <algorithm>

#include "battle/actions/UnitMotions.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/presentation/Shaker.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillManager.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/CCharacterManager.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"
#include "heroes/abilities/HeroHelpers.h"

namespace talvenor {

DESCRIBE(BomberUltimateAbility,
         MEMBERS(UnitToThrow, DelayLookAt, DelayTime, ParabolHeight, targetBehaviour, Damaged, FxBoomThrow,
                 FxAtPoint, VfxExplosion, CameraShake, IsLevel2, RangeKnock, Height, Duration, IsLevel3,
                 RangeIllusion, Relative, PercetCanEliminate));

// The boss version of the ultimate is a plain UltimateSkill.
static const SkillClass<UltimateSkill> bomberUltimate(SkillType::BomberBossUltimate);

void BomberUltimateAbility::Initialize(AbilityController&) {
    state_ = EFlow::LookAt;
    currentTime_ = 0;
    targetToThrow_ = nullptr;
    if (!Owner_ || !UnitToThrow) return Completed();
    const Characters found = Find(UnitToThrow);
    if (found.empty()) return Completed();
    targetToThrow_ = found.front();
    BoomPositionToThrow_ = targetToThrow_->Position();
}

void BomberUltimateAbility::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    if (!Owner_ || (state_ == EFlow::LookAt && Owner_->IsDied())) return Completed();
    currentTime_ += deltaTime;
    switch (state_) {
        case EFlow::LookAt:
            return currentTime_ > DelayLookAt ? Throw() : LookAt();
        case EFlow::ProjectileFlyFly:
            return Fly(deltaTime);
        case EFlow::DelayToExplosion:
            if (currentTime_ < DelayTime) return;
            Completed();
            DoActions(controller, deltaTime);
    }
}

void BomberUltimateAbility::LookAt() {
    constexpr float kShare = 0.1f;
    if (targetToThrow_ && targetToThrow_->IsAlive()) BoomPositionToThrow_ = targetToThrow_->Position();
    TurnTo(*Owner_, BoomPositionToThrow_, kShare);
}

void BomberUltimateAbility::Throw() {
    state_ = EFlow::ProjectileFlyFly;
    CurrentBoomPosition_ = Owner_->Position();
    parabol_ = MakePooled<ParabolTrajectory>(CurrentBoomPosition_, BoomPositionToThrow_, ParabolHeight);
    FxInGame_ = SpawnAt(FxBoomThrow, CurrentBoomPosition_);
}

void BomberUltimateAbility::Fly(float deltaTime) {
    CurrentBoomPosition_ = parabol_->Calculate(deltaTime);
    if (FxInGame_) FxInGame_->transform.SetPosition(CurrentBoomPosition_);
    if (!parabol_->IsCompleted()) return;
    SpawnAt(FxAtPoint, CurrentBoomPosition_);
    state_ = EFlow::DelayToExplosion;
    currentTime_ = 0;
}

void BomberUltimateAbility::DoActions(AbilityController& controller, float) {
    TurnOff(FxBoomThrow);
    SpawnAt(VfxExplosion, CurrentBoomPosition_);
    Shaker::Shake(CameraShake);
    const Characters targets = Find(targetBehaviour, CurrentBoomPosition_);
    if (Damaged) Damaged->Act(Owner_, targets, controller.GetAllModifier());
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), targets);
    OnDamageEnemies(targets);
    if (IsLevel3) EndIllusions();
    if (IsLevel2) KnockAside();
}

void BomberUltimateAbility::EndIllusions() {
    const Characters all = CCharacterManager::Instance().GetAllCharacter();
    for (const Ref<ICharacter>& each : all) {
        const Ref<BaseCharacter> unit = each.As<BaseCharacter>();
        if (!unit || !unit->IsAlive() || unit->IsStasis() || unit->IsResurrectting()) continue;
        if (unit->Type_ != CharacterType::Summon && unit->Type_ != CharacterType::Illusions) continue;
        if (KRulesFind::IsNotFriend(unit, Owner_) && KRulesFind::Distance(Owner_, unit) <= RangeIllusion &&
            KSkillHelper::Result(unit->CurrentHpPercent(), PercetCanEliminate, Relative))
            unit->ImDead();
    }
}

void BomberUltimateAbility::KnockAside() {
    constexpr float kMelee = 2;
    Characters there;
    FinderCharacter::FindAOECharacter(Owner_, CurrentBoomPosition_, 0, RelationShip::Enemies, there);
    if (there.empty() || !KRules::IsUnStable(there.front())) return;
    const Ref<ICharacter> unit = there.front();
    const auto find = unit->AttackRange() < kMelee ? &BoardGeometryHexagon::FindBackBasedOnAngleSorting
                                                   : &BoardGeometryHexagon::FindForwardBasedOnAngleSorting;
    Vector3 place;
    if (!find(*Owner_, *unit, place, RangeKnock)) return;
    place = Displacement::Begin(unit, place);
    unit->DoStun(MakePooled<CCValueTimer>(Duration), Owner_);
    ThrowSystem::Throw(unit, Displacement::Leap(unit, place, Height, Duration, Owner_->Position()));
}

void BomberUltimateAbility::Exit(AbilityController&) {
    TurnOff(FxBoomThrow);
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
}

// --- For the signature item

float BomberSuicideDamageNormmalize::CalculateExtraWithData(DamagedHasVistior& x, const Ref<Object>& data) {
    const float bonus = x.value_ * percentDamageBonus / 100;
    const Ref<ICharacter> unit = data.As<ICharacter>();
    if (std::exchange(isDamageOutside, false)) StrikeOutside(bonus);
    if (unit && stunTime > 0) unit->DoStun(MakePooled<CCValueTimer>(stunTime), this);
    return Result(bonus);
}

void BomberSuicideDamageNormmalize::StrikeOutside(float damage) {
    constexpr float kBoard = 7;
    if (!Owner_) return;
    Characters all, near, outside;
    const auto find = [&](float range, Characters& found) {
        FinderCharacter::FindCharacterByAOETerm(Owner_, Owner_->Position(), range, true,
                                                RelationShip::Enemies, found);
    };
    find(kBoard, all);
    find(suicideSquadRange, near);
    std::ranges::copy_if(all, std::back_inserter(outside), [&](const Ref<ICharacter>& unit) {
        return std::ranges::find(near, unit) == near.end();
    });
    for (const Ref<ICharacter>& unit : outside)
        if (outsideStunTime > 0) unit->DoStun(MakePooled<CCValueTimer>(outsideStunTime), this);
    for (const Ref<ICharacter>& unit : outside) SkillDamage::Deal(Owner_, unit, damage, DamageType::Magical);
}

}  // namespace talvenor
