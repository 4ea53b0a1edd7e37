#include "heroes/abilities/Jubaba.h"

#include <algorithm>
#include <cmath>

#include "battle/GameManager.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseController.h"
#include "battle/units/BasicAttackAction.h"
#include "battle/units/SpawnedUnits.h"
#include "battle/values/TakeOutIf.h"
#include "engine/core/Pooled.h"
#include "engine/math/Random.h"

namespace talvenor {

DESCRIBE(JubabaAbility1, MEMBERS(PercentHex, HexTime, CellJump, HexModel, HitEffect));
DESCRIBE(JubabaUltimateAbility,
         MEMBERS(DeathWardPath, AmountWardSummon, PercentMaxHP, PercentAttackDamaged, PercentHpHas,
                 TargetFinder, TimeExsist, IsLevel3));

// --- Ability "Hop Along"

void JubabaAbility1::Initialize(AbilityController&) {
    beHexed_.clear();
    hopping_.clear();
    if (!Owner_) return Completed();
    blows_.AddOnce(this, Owner_);
}

void JubabaAbility1::TakeNormalAttack(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>&,
                                      BasicAttackData&) {
    if (Random::Battle().Int(0, 100) <= PercentHex && attacker && attacker->IsAlive()) DoHex(attacker);
}

void JubabaAbility1::DoHex(const Ref<BaseCharacter>& victim) {
    if (std::ranges::find(beHexed_, Ref<ICharacter>(victim)) != beHexed_.end()) return;
    beHexed_.push_back(victim);
    const CCToken hex = MakePooled<CCValueTimer>(HexTime, true);
    victim->DoHex(hex, this);
    SpawnAt(HitEffect, victim->Position());
    OnEnemyHexed(victim, hex);
    if (!victim || !victim->IsHexed()) return;
    // The victim must not walk off between two hops.
    const CCToken root = MakePooled<CCValueTimer>(HexTime, true);
    victim->DoRoot(root, this);
    if (const Ref<SceneObject> model = victim->characterModel()) model->SetActive(false);
    SpawnOn(HexModel, victim, true, 0, HexTime * 2);
    hopping_.push_back({victim, hex, root, 0, 0});
}

void JubabaAbility1::DoUpdate(AbilityController&, float deltaTime) {
    const int most = CellJump <= 2 ? 2 : 3;
    const auto isOver = [&](Hopping& hopping) {
        if (!hopping.victim || !hopping.victim->IsAlive() || !hopping.victim->IsHexed()) return true;
        hopping.untilNext -= deltaTime;
        if (hopping.untilNext > 0) return false;
        if (hopping.hops >= most) return true;
        Hop(hopping);
        return false;
    };
    TakeOutIf(hopping_, isOver, [&](const Hopping& hopping) { Finish(hopping); });
}

void JubabaAbility1::Hop(Hopping& hopping) const {
    constexpr float kHeight = 0.4f;
    const float seconds = HexTime / static_cast<float>(std::max(1, CellJump));
    ++hopping.hops;
    hopping.untilNext = seconds;
    const ChessPiece* cell = Board().FindRandomEmptySquareSurround(hopping.victim->GridPoint());
    if (!cell) return;
    const Vector3 place = Displacement::Begin(hopping.victim, cell->Position());
    const Routine leap = Displacement::Leap(hopping.victim, place, kHeight, seconds, place);
    DashSystem::Dash(hopping.victim, leap);
}

/// Ends the hex, even if the victim was cured or has died meanwhile.
void JubabaAbility1::Finish(const Hopping& hopping) {
    const Ref<BaseCharacter>& victim = hopping.victim;
    if (!victim) return;
    SpawnAt(HitEffect, victim->Position());
    if (HexModel) HexModel->RemoveFrom(victim->GetTransform());
    if (const Ref<SceneObject> model = victim->characterModel()) model->SetActive(true);
    victim->RemoveHex(hopping.hex, this);
    victim->RemoveRoot(hopping.root, this);
}

void JubabaAbility1::Exit(AbilityController&) {
    blows_.Clear(this);
    for (const Hopping& hopping : hopping_) Finish(hopping);
    hopping_.clear();
}

// --- Ultimate "Bone Neighbours"

void JubabaUltimateAbility::Initialize(AbilityController& controller) {
    wards_.clear();
    age_ = 0;
    if (!Owner_) return Completed();
    const Characters found = Find(TargetFinder, controller.Marker()->Position());
    if (found.empty()) return Completed();
    const Vector2Int cell = found.front()->GridPoint();
    for (int i = 0; i < AmountWardSummon; ++i)
        if (const Ref<BaseCharacter> ward = SummonDeathWard(cell)) {
            wards_.push_back(ward);
            OnWardSummoned(ward);
        }
}

Ref<BaseCharacter> JubabaUltimateAbility::SummonDeathWard(Vector2Int cell) {
    const Ref<BaseCharacter> ward = SpawnedUnits::Make(
        Owner_, cell, {.joins = SpawnedUnits::Joins::Units, .hasClasses = false, .model = DeathWardPath});
    if (!ward) return nullptr;
    ward->OriginAttackDamge = std::trunc(PercentAttackDamaged * ward->OriginAttackDamge);
    ward->SetAttackDamage(ward->OriginAttackDamge);
    ward->SetMaxHP(static_cast<int>(std::ceil(PercentMaxHP * static_cast<float>(Owner_->MaxHP()))));
    ward->BeginWithHealth(PercentHpHas);

    BaseController& controller = ward->Controller();
    controller.AttackType_ = std::make_unique<RangerAttack>();
    controller.RangerTypeData_ = {"JubabaWard_Projectile", 15, "JubabaWard_Hit", true};

    const auto forBattle = [](bool isForced) {
        return MakePooled<CCConst_>(AbilityManager::TIME_BATTLE, isForced);
    };
    ward->DoRoot(forBattle(true), &controller);
    if (IsLevel3) {
        ward->DoIgnored(forBattle(true), this);
        ward->DoImmune(forBattle(false), this);
        ward->DoCantChangedPosition(forBattle(true), this);
        ward->PercentDecreaseDamageFromSkill = 1;
    }
    return ward;
}

void JubabaUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    age_ += deltaTime;
    std::erase_if(wards_, [](const Ref<BaseCharacter>& ward) { return !ward || ward->IsDied(); });
    if (wards_.empty() || age_ >= TimeExsist || !GameManager::instance->IsBattlePhase()) Completed();
}

void JubabaUltimateAbility::Exit(AbilityController&) {
    for (const Ref<BaseCharacter>& ward : wards_)
        if (ward && !ward->IsDied()) ward->ImDead();
    wards_.clear();
}

}  // namespace talvenor
