#include "battle/units/CharacterMovement.h"

#include "battle/GameManager.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/units/BaseController.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Timer.h"

namespace talvenor {

void CharacterMovement::OnCreated() {
    character_ = Owner().Get<BaseCharacter>();
    if (!isMoving) desPos = GetTransform().Position();
    if (character_ && character_->GameManager) speedMove = character_->GameManager->speedMoveToFormation;
    dirAtDesPos = BoardGeometryHexagon::DIR_NONE;
    Timer::Follow<&CharacterMovement::DoUpdate>(this);
}

void CharacterMovement::OnDestroyed() { Timer::Leave<&CharacterMovement::DoUpdate>(this); }

void CharacterMovement::MoveTo(Vector3 place) {
    desPos = place;
    isMoving = true;
    Timer::Wake<&CharacterMovement::DoUpdate>(this);
}

void CharacterMovement::DoUpdate(float deltaTime) {
    if (!isMoving) return Timer::Rest<&CharacterMovement::DoUpdate>(this);
    if (!character_) return;
    const float speed = character_->MovementSpeed();
    if (!(speed > 0) || !character_->IsCanMove()) return;
    if (character_->GameManager && character_->GameManager->isEndGame) return;
    Transform& transform = GetTransform();
    Vector3 position = transform.Position();
    Vector3 way = desPos - position;
    way.y = 0;
    float step = speed * deltaTime;
    Vector3 next = position + Normalized(way) * step;
    next.y = 0;
    if (Distance(next, desPos) <= 2 * step) return UpdateOnEndPos();
    transform.SetPosition(next);
    if (Distance(next, desPos) <= 0.1f) UpdateOnEndPos();
}

void CharacterMovement::UpdateOnEndPos() {
    isMoving = false;
    GetTransform().SetPosition(desPos);
    if (dirAtDesPos != BoardGeometryHexagon::DIR_NONE) GetTransform().SetRotation(dirAtDesPos);
    dirAtDesPos = BoardGeometryHexagon::DIR_NONE;
    character_->OnEndMove();
    OnMovedToDesPos();
}

void CharacterMovement::MoveToPositionOnPreparePhase(const std::vector<Vector3>& waypoints) {
    if (waypoints.size() < 2) return;
    if (auto animation = Owner().Get<BaseController>()->CharAnimator()) animation->OnStartMove(1);
    Run(WalkAlong(waypoints));
}

Routine CharacterMovement::WalkAlong(std::vector<Vector3> waypoints) {
    Transform& transform = GetTransform();
    for (size_t i = 1; i < waypoints.size(); ++i) {
        Vector3 from = waypoints[i - 1], to = waypoints[i];
        // Every stretch takes the same time, whatever its length.
        for (float share = AbilityManager::DELTATIME() * speedMove; share < 1;
             share += AbilityManager::DELTATIME() * speedMove) {
            transform.SetRotation(LookRotation(to - from));
            transform.SetPosition(from + (to - from) * share);
            co_await NextStep();
        }
        transform.SetPosition(to);
        if (i + 1 < waypoints.size()) co_await NextStep();
    }
    transform.SetRotation(BoardGeometryHexagon::FacingOf(Owner().tag == "Player"));
    if (auto animation = Owner().Get<BaseController>()->CharAnimator()) animation->OnForceIdle();
}

}  // namespace talvenor
