#include "app/tutorial/TutorialBaseBehaviour.h"
#include "app/tutorial/steps/FindHero.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "engine/describe/Describe.h"
#include "engine/time/Clock.h"
#include "modes/campaign/IdleHeroBehaviour.h"

namespace talvenor {

/// Walks a hero to a place on the ground.
class TutorialMoveHeroToPositionBehaviour : public TutorialBaseBehaviour {
public:
    Text nameObject;
    Vector3 endPosition{0};
    float moveSpeed = 10, animMoveSpeed = 1.5f;

    void OnInit() override {
        character_ = FindHero(nameObject);
        if (!character_) return;
        animCtrl_ = character_->Owner().GetInChildren<CharacterAnimatorController>();
        if (!animCtrl_) return LogError("Hero {} missing CharacterAnimatorController Component", nameObject);
        character_->GetTransform().LookAt(endPosition);
        character_->IsMoving = isWalking_ = true;
        animCtrl_->OnStartMove(animMoveSpeed);
    }

    void OnUpdate() override {
        if (!isWalking_ || !character_) return;
        Transform& place = character_->GetTransform();
        Vector3 way = endPosition - place.Position();
        way.y = 0;  // it stays on the ground
        const float left = glm::length(way), step = moveSpeed * Clock::FrameTime();
        constexpr float kNear = 0.25f;
        if (left > kNear && left > step) return place.SetPosition(place.Position() + way * (step / left));
        place.SetPosition(place.Position() + way);
        place.SetRotation(BoardGeometryHexagon::DIR_UP);
        animCtrl_->OnForceIdle();
        character_->IsMoving = isWalking_ = false;
        // A figure of the idle battle behind the menu returns to its own place.
        if (auto* figure = character_->Owner().Get<IdleHeroBehaviour>()) figure->PutOn(figure->holdPosition);
        Complete();
    }

private:
    Ref<BaseCharacter> character_;
    Ref<CharacterAnimatorController> animCtrl_;
    bool isWalking_ = false;
};

DESCRIBE(TutorialMoveHeroToPositionBehaviour, Extends<TutorialBaseBehaviour>(),
         MEMBERS(nameObject, endPosition, moveSpeed, animMoveSpeed));

}  // namespace talvenor
