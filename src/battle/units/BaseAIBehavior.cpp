#include "battle/units/BaseAIBehavior.h"

#include <algorithm>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessFindPath.h"
#include "battle/board/ChessManager.h"
#include "battle/board/KMathf.h"
#include "battle/units/AIController.h"
#include "battle/units/BossCharacter.h"
#include "battle/units/CharacterMovement.h"
#include "data/Me.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

static bool IsPlayers(const CCharacter& unit) { return unit.IdTeam() == 0; }

void BaseAIBehavior::FindController() { controller_ = Owner().Get<AIController>(); }

void BaseAIBehavior::Init(const Ref<GameManager>& gameManager) {
    gameManager_ = gameManager;
    exceptions_.clear();
    // More than any fight needs, so that it doesn't allocate memory.
    path_.reserve(16);
    exceptions_.reserve(16);
    if (isListening_) return;
    isListening_ = true;
    Messages::Listen<&BaseAIBehavior::OnBattlePhase>(MessageType::OnBattlePhase, this);
}

void BaseAIBehavior::Init() {
    triggerDied_ = false;
    Recheck = false;
}

const Ref<IDamagedAble>& BaseAIBehavior::target() { return Controller().target(); }

Ref<IDamagedAble> BaseAIBehavior::AttackedBy(BaseCharacter& unit) {
    const Ref<IDamagedAble>& target = unit.Controller().target();
    if (!target || target->IsAlive()) return target;
    auto* ai = unit.Owner().Get<BaseAIBehavior>();
    return ai && ai->IsInBattle() ? ai->DoFindTargetGameObject() : target;
}

void BaseAIBehavior::SetTarget(const Ref<IDamagedAble>& target) {
    Controller().SetTarget(target);
    targetController_ = target ? target->Owner().Get<AIController>() : nullptr;
}

void BaseAIBehavior::SetTarget(const CCharacter& unit, const Ref<IDamagedAble>& target) {
    auto* ai = unit.Owner().Get<BaseAIBehavior>();
    if (ai && target.Get() != &unit) ai->SetTarget(target);
}

bool BaseAIBehavior::IsInBattle() { return gameManager_ && gameManager_->IsBattlePhase() && !Me().IsVictory; }
bool BaseAIBehavior::isDied() { return Me().IsDied(); }
bool BaseAIBehavior::IsAbilityReadyToCast() { return Me().IsAbilityReadyToCast(); }

bool BaseAIBehavior::IsTargetable() { return target() && targetController_ && target()->IsTargetable(); }

bool BaseAIBehavior::IsTargetInRange() {
    AIController& controller = Controller();
    IDamagedAble* const victim = controller.target().Get();
    return victim &&
           KMathf::InRange(controller.Character()->GridPoint(), victim->GridPoint(), controller.atkRange()) &&
           victim->IsTargetable();
}

bool BaseAIBehavior::CanDoNormalAttack() {
    BaseCharacter& me = Me();
    if (!targetController_ || !IsTargetInRange()) return false;
    const bool isOwnSide = target()->IdTeam() == me.IdTeam();
    if (me.IsMesmerized() != isOwnSide) return false;
    if (me.IsKeptFromAttacks() || me.IsSleep() || me.IsResurrectting()) return false;
    return me.IsDoneAllSkill() || me.IsSilenced() || me.IsTaunted();
}

bool BaseAIBehavior::CanUseSkill() {
    return IsAbilityReadyToCast() && !Me().IsTaunted() && Me().IsUseSkill();
}

bool BaseAIBehavior::CanMove() {
    BaseCharacter& me = Me();
    return me.IsCanMove() && me.MovementSpeed() > 0 && (!me.IsPerformming() || me.IsCanMoveOnPerforming) &&
           !UnitMotions::IsMoving(&me);
}

bool BaseAIBehavior::CanFindTarget() {
    BaseCharacter& me = Me();
    if (me.IsDied() != me.IsGhosted() || me.IsResurrectting() || me.IsStunned() || me.IsHexed() ||
        me.IsTerrify() || me.IsIntoStone())
        return false;
    if (!me.IsTaunted() && !me.IsForceAttackTargeted()) return true;
    if (!targetController_ || !target() || !target()->BeTargetedByNormalAttack()) return true;
    if (!me.IsTaunted()) return false;  // it has to attack its target, even if others are nearer
    if (me.IsSleep() || me.IsStasis() || me.IsForceAttackTargeted()) return true;
    if (me.IsPerformming() && !me.IsCanMoveOnPerforming) return true;
    return me.GridPoint() == BoardGeometryHexagon::EMPTY_GRID;
}

bool BaseAIBehavior::CheckMoveFinished() { return !Controller().CharacterMovement()->isMoving; }

void BaseAIBehavior::ClearAttackInputQueue() { Controller().SetAttackState(false); }
void BaseAIBehavior::DoNormalAttack() {
    Controller().SetAttackState(true);
    // The decision can only be cached if it depends on one target. A taunted unit also depends on the one
    // that it attacked before.
    if (MustRechooseTarget() || !IsTargetInReach() || targetController_->Character() != target()) return;
    decidedReach_ = Controller().atkRange();
    decided_.Note(Me().changeCounter);
    decidedOnTarget_.NoteOther(target()->changeCounter);
}
bool BaseAIBehavior::GoOnAttacking() {
    AIController& controller = Controller();
    const BaseCharacter& me = *controller.Character();
    const IDamagedAble* const victim = controller.target().Get();
    if (!victim || Recheck || MustRechooseTarget()) return false;
    if (!decided_.IsCurrent(me.changeCounter) || !decidedOnTarget_.IsCurrentForOther(victim->changeCounter) ||
        decidedReach_ != controller.atkRange())
        return false;
    if (!me.IsAttacking) controller.SetAttackState(true);
    return true;
}
void BaseAIBehavior::DoUseSkill() {
    ClearAttackInputQueue();
    Controller().DoUseSkill();
}
void BaseAIBehavior::ForceIdle() {
    if (!Me().IsDoneAllSkill()) return;
    ClearAttackInputQueue();
    Controller().ForceIdle();
}

void BaseAIBehavior::OnDie() {
    if (triggerDied_) return;
    triggerDied_ = true;
    Controller().Die();
}
void BaseAIBehavior::OnResurrect() {
    triggerDied_ = false;
    Controller().OnResurrect();
}

void BaseAIBehavior::AddNewException() {
    Ref<BaseCharacter> unit = target().As<BaseCharacter>();
    if (unit && std::ranges::find(exceptions_, unit) == exceptions_.end()) exceptions_.push_back(unit);
}

void BaseAIBehavior::DoFindTarget() {
    ClearAttackInputQueue();
    SetTarget(DoFindTargetGameObject());
}

Ref<IDamagedAble> BaseAIBehavior::DoFindTargetGameObject() {
    if (FindTarget) return FindTarget();
    switch (rule_) {
        case kFarthest:
            return FindFarthest();
        case kNearestWhateverItTakes:
            return FindNearestTargetDontCareAnythingElse();
        case kLowestHP:
            return FindLowestHP();
        case kNobody:
            return nullptr;
        default:
            return FindNearestTargetCanAttack();
    }
}

// A mesmerized unit attacks its own side.
bool BaseAIBehavior::TargetsPlayerSide() { return IsPlayers(Me()) == Me().IsMesmerized(); }
std::string_view BaseAIBehavior::TagOfTargets() { return TargetsPlayerSide() ? "Player" : "Enemy"; }

/// Returns true as long as the current target is in reach.
bool BaseAIBehavior::IsTargetInReach() {
    const Ref<IDamagedAble>& current = target();
    const int range = Controller().atkRange();
    const Vector2Int cell = Me().GridPoint();
    return current && BoardGeometryHexagon::AreNeighbours(cell, current->GridPoint(), range) &&
           gameManager_->heroesManager->CanAttack(cell, targetController_, TagOfTargets(), range);
}

/// Finds the nearest target that the unit can attack. Compares cells, not positions, because a walking unit
/// already holds the cell that it walks to.
Ref<IDamagedAble> BaseAIBehavior::FindNearestTargetCanAttack() {
    if (IsTargetInReach()) return target();
    BaseCharacter& me = Me();
    const int range = Controller().atkRange();
    gameManager_->heroesManager->GetChessCanAttackByTag(me.GridPoint(), TagOfTargets(), range, candidates_);
    std::erase(candidates_, Ref<BaseCharacter>(&me));
    if (candidates_.empty()) return nullptr;

    const Vector3 place = me.Position();
    const auto choose = [&](auto&& key) -> Ref<IDamagedAble> {  // chooses the first of equal units
        while (!candidates_.empty()) {
            const auto best = std::ranges::min_element(candidates_, {}, key);
            if (range > 1 || IsReachable(**best)) return *best;
            candidates_.erase(best);
        }
        return nullptr;
    };
    if (dynamic_cast<BossCharacter*>(&me)) {  // a boss turns as little as it can
        const Vector3 forward = me.GetTransform().Forward();
        return choose(
            [&](const Ref<BaseCharacter>& unit) { return KMathf::Angle(forward, unit->Position() - place); });
    }
    return choose([&](const Ref<BaseCharacter>& unit) {
        return std::pair(KMathf::RangeHexOdd_R(me.GridPoint(), unit->GridPoint()),
                         Distance(unit->Position(), place));
    });
}

bool BaseAIBehavior::IsReachable(BaseCharacter& candidate) {
    ChessFindPath::FindPath(gameManager_->chessBoard->map, Me().GridPoint(), candidate.GridPoint(), 1,
                            probe_);
    return !probe_.empty();
}

Ref<IDamagedAble> BaseAIBehavior::FindNearestTargetDontCareAnythingElse() {
    BaseCharacter& me = Me();
    int range = Controller().atkRange();
    bool players = TargetsPlayerSide();
    Ref<BaseCharacter> nearest, current = target().As<BaseCharacter>();
    float nearestDistance = 0;
    for (const Ref<AIController>& controller : gameManager_->heroesManager->listUnitOnBoard) {
        Ref<BaseCharacter> unit = controller ? controller->Character() : nullptr;
        if (!unit || IsPlayers(*unit) != players || unit->IsDied() || unit->IsResurrectting() ||
            unit->IsGhosted() || unit->IsIgnored())
            continue;
        bool inRange = BoardGeometryHexagon::AreNeighbours(me.GridPoint(), unit->GridPoint(), range);
        if (!inRange && gameManager_->chessBoard->IsGridSurrounded(unit->GridPoint(), range)) continue;
        if (inRange && unit == current) return current;
        if (unit.Get() == &me) continue;
        float distance = Distance(unit->Position(), me.Position());
        if (!nearest || distance < nearestDistance) nearest = unit, nearestDistance = distance;
    }
    return nearest;
}

Ref<IDamagedAble> BaseAIBehavior::FindFarthest() {
    return gameManager_->chessBoard->FindEnemyFarthest(Me(), exceptions_);
}

Ref<IDamagedAble> BaseAIBehavior::FindLowestHP() {
    BaseCharacter& me = Me();
    int range = Controller().atkRange();
    bool players = TargetsPlayerSide();
    // Units in range come before units that it would have to walk to. Among equal ones, the first on the
    // board is chosen.
    Ref<BaseCharacter> best;
    std::pair<bool, float> bestKey;
    for (const Ref<AIController>& controller : gameManager_->heroesManager->listUnitOnBoard) {
        Ref<BaseCharacter> unit = controller ? controller->Character() : nullptr;
        if (!unit || unit.Get() == &me || IsPlayers(*unit) != players || unit->IsDied() ||
            unit->IsResurrectting() || unit->IsGhosted())
            continue;
        bool inRange = BoardGeometryHexagon::AreNeighbours(me.GridPoint(), unit->GridPoint(), range);
        if (!inRange && gameManager_->chessBoard->IsGridSurrounded(unit->GridPoint(), range)) continue;
        std::pair key(!inRange, unit->CurrentHp());
        if (!best || key < bestKey) best = unit, bestKey = key;
    }
    return best;
}

bool BaseAIBehavior::DoFindAttackPoint() {
    if (!CanMove() || !target()) return false;
    ClearAttackInputQueue();
    Vector2Int me = Me().GridPoint(), victim = target()->GridPoint();
    if (me == BoardGeometryHexagon::EMPTY_GRID || victim == BoardGeometryHexagon::EMPTY_GRID) return false;
    if (KMathf::RangeHexOdd_R(me, victim) <= Controller().atkRange()) return false;
    FindAttackPointNearestMe(me, victim);
    return true;
}

void BaseAIBehavior::FindAttackPointNearestMe(Vector2Int me, Vector2Int target) {
    ChessBoardHexagon& board = *gameManager_->chessBoard;
    ChessFindPath::FindPath(board.map, me, target, Controller().atkRange(), path_);
    if (path_.empty()) return;
    Vector2Int next = path_.front();
    if (!board.SetPiece(&Owner(), next)) return;
    Me().nextMovePos = next;
    board.ReleasePiece(me);
    Messages::Send(MessageType::OnHeroMoveTo, HeroMoveToInfo{&Owner(), me, next});
}

}  // namespace talvenor
