#include "heroes/abilities/Wukong.h"

#include <algorithm>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/actions/ChangeMaterials.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessFindPath.h"
#include "battle/board/ChessManager.h"
#include "battle/presentation/Shaker.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/FrostManager.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/SpawnedUnits.h"
#include "engine/core/Pooled.h"
#include "engine/draw/Material.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(WukongAbility1, MEMBERS(TimeExsist, PercentDamagedReceive, PercentCopyAttribute, materialToChange));
DESCRIBE(WukongUltimateAbility,
         MEMBERS(FindCharacter, Duration, Interval, DelayTimeToFisrtCall, percentAttackDamaged, dmgType,
                 KnockUpTime, StunTime, Height, WaitMovingTime, VFx, CameraShakePerHit,
                 CameraShakePerKnockUp));

// --- Ability "The Other One"

void WukongAbility1::Initialize(AbilityController& controller) {
    illusion_ = nullptr;
    if (!Owner_ || Owner_->IsDied()) return Completed();
    const Vector2Int cell = Owner_->GridPoint();
    StepBack();
    illusion_ = SpawnedUnits::Make(Owner_, cell,
                                   {.type = CharacterType::Illusions,
                                    .joins = SpawnedUnits::Joins::Units,
                                    .share = PercentCopyAttribute});
    if (!illusion_) return Completed();
    illusion_->InitOriginAttribute(*Owner_->AttributeRef);  // the illusion strikes as hard as he does
    illusion_->GetTransform().SetRotation(Owner_->GetTransform().Rotation());
    illusion_->Give(Stat::DamageReduction,
                    MakePooled<SoftCCValueTimer>(TimeExsist.Accept(controller.GetAllModifier()), 0.0f,
                                                 PercentDamagedReceive),
                    this);
    FillColorModel::ChangeDiff(illusion_, materialToChange);
    RemoveAllNegativeEffects();
    RedirectAttackersToIllusion();
    OnCreateNewWukong(Owner_, illusion_);
}

void WukongAbility1::RemoveAllNegativeEffects() const {
    Owner_->RemoveNegativeEffect();
    for (const Stat stat : {Stat::Defense, Stat::MovementSpeed}) Owner_->Changes(stat).RemoveNegative();
    AbilityManager::Instance().RemoveNegativeEffect(Owner_);  // burns and poison
    FrostManager::RemoveFrost(Owner_);
}

void WukongAbility1::StepBack() const {
    Vector3 place;
    if (!BoardGeometryHexagon::FindBack(*Owner_, *Owner_, place, 1)) return;
    Displacement::Begin(Owner_, place);
    Displacement::End(Owner_);
}

/// Makes the units that attacked Wukong attack the illusion instead.
void WukongAbility1::RedirectAttackersToIllusion() const {
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listUnitOnBoard)
        if (unit && unit->aIBehavior && unit->target() == Owner_) unit->aIBehavior->SetTarget(illusion_);
}

void WukongAbility1::DoUpdate(AbilityController&, float) {
    if (!illusion_ || illusion_->IsDied()) Completed();
}

void WukongAbility1::Exit(AbilityController&) {
    if (illusion_ && !illusion_->IsDied()) illusion_->ImDead();
    illusion_ = nullptr;
}

// --- Ultimate "Staff of Many Sizes"

void WukongUltimateAbility::Initialize(AbilityController&) {
    cachingTarget_.clear();
    time_ = waiting_ = 0;
    strikes_ = {};
    isMoving_ = false;
    if (!Owner_) return Completed();
    SpawnOn(VFx, Owner_, true);
}

void WukongUltimateAbility::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    const float since = time_ - DelayTimeToFisrtCall;
    time_ += deltaTime;
    if (strikes_.IsDue(since, Interval)) {
        isMoving_ = false;
        return DoActions(controller, deltaTime);
    }
    if (!isStayAtOnePlace) {
        if (isMoving_ || waiting_ <= WaitMovingTime) {
            waiting_ += deltaTime;
        } else if (StepToNextTarget()) {
            waiting_ = 0;
            isMoving_ = true;
        }
    }
    if (time_ - Duration - DelayTimeToFisrtCall > deltaTime) Completed();
}

bool WukongUltimateAbility::IsKnown(const Ref<ICharacter>& unit) const {
    return std::ranges::find(cachingTarget_, unit) != cachingTarget_.end();
}

void WukongUltimateAbility::DoActions(AbilityController&, float) {
    DamagedHasVistior damage(percentAttackDamaged, dmgType);
    if (signatureDamagedFactor > 0) damage.value_ *= signatureDamagedFactor;
    const float amount = Owner_->AttackDamage() * damage.Accept(Owner_->GetPowerSpellFactor());
    const Characters targets = Find(FindCharacter);
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), targets);
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        const float factor = SkillDamage::Factor(Owner_, target.As<BaseCharacter>());
        SkillDamage::DealExactly(Owner_, target, static_cast<float>(RoundHalfEven(amount * factor)), dmgType);
        if (!IsKnown(target)) {
            cachingTarget_.push_back(target);
            KnockUp(target);
        } else {
            Shaker::Shake(CameraShakePerHit);
        }
    }
}

void WukongUltimateAbility::KnockUp(const Ref<ICharacter>& unit) {
    if (KnockUpTime <= 0 || unit->IsDied() || unit->IsImmuned() || unit->IsCantChangedPosition()) return;
    Shaker::Shake(CameraShakePerKnockUp);
    unit->DoStun(MakePooled<CCValueTimer>(StunTime), Owner_);
    ThrowSystem::KnockUp(unit, KnockUpTime, Height);
}

/// Returns the nearest enemy that Wukong hasn't struck yet.
Ref<ICharacter> WukongUltimateAbility::FindNext() const {
    constexpr float kBoard = 7;
    Characters enemies;
    FinderCharacter::FindAOECharacter(Owner_, Owner_->Position(), kBoard, RelationShip::Enemies, enemies);
    std::erase_if(enemies, [this](const auto& unit) { return IsKnown(unit); });
    return FinderCharacter::FindNearestCharacter(Owner_->Position(), enemies);
}

bool WukongUltimateAbility::StepToNextTarget() {
    const Ref<ICharacter> next = FindNext();
    if (!next || !Owner_->IsCanMove() || Owner_->MovementSpeed() <= 0) return false;
    ChessFindPath::FindPath(Board().map, Owner_->GridPoint(), next->GridPoint(),
                            TruncToInt(Owner_->AttackRange()), path_);
    if (path_.empty() || !BoardSet::IsFree(path_.front())) return false;
    const Vector2Int cell = path_.front();
    BoardSet::Release(Owner_);
    BoardSet::Set(Owner_, cell);
    Owner_->nextMovePos = cell;
    Messages::Send(MessageType::OnHeroMoveTo, HeroMoveToInfo{&Owner_->Owner(), cell, cell});
    return true;
}

void WukongUltimateAbility::TurnOffVFX() { TurnOff(VFx); }

void WukongUltimateAbility::Exit(AbilityController&) {
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    TurnOffVFX();
    cachingTarget_.clear();
}

}  // namespace talvenor
