#include "battle/units/AIController.h"

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/hud/HPBarController.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/CharacterBehaviour.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

void AIController::Init(const Ref<GameManager>& gameManager, const std::shared_ptr<CharacterData>& data) {
    BaseController::Init(gameManager, data);
    Character()->nextMovePos = BoardGeometryHexagon::EMPTY_GRID;
    if (Ref<SceneObject> model = characterModel()) model->SetActive(true);
    if (auto animation = CharAnimator()) animation->OnForceIdle();
    aIBehavior = &Owner().GetOrAdd<BaseAIBehavior>();
    aIBehavior->Init(gameManager);
    characterBTBaked = &Owner().GetOrAdd<CharacterBehaviour>();
}

void AIController::BeginBattle() {
    Character()->CurrentAttackTime = {};  // so that the first attack has a whole wind-up
    if (characterBTBaked) characterBTBaked->BeginBattle();
}

int AIController::Id() { return Character()->Id(); }

void AIController::OnResurrect() {
    if (hudController) hudController->Show();
    if (characterBTBaked) characterBTBaked->OnResurrect();
}

void AIController::OnEnabled() {
    if (hudController) hudController->Show();
}
void AIController::OnDisabled() {
    if (hudController) hudController->Hide();
}

}  // namespace talvenor
