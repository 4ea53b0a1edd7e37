#include "app/AfterCut.h"

#include "battle/GameManager.h"
#include "engine/core/Messages.h"
#include "engine/time/After.h"
#include "foundation/MessageType.h"
#include "foundation/SceneName.h"
#include "modes/matrix/MatrixGameManager.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

static bool IsInBattle() {
    return GameManager::instance && GameManager::instance->gamePhase() != GamePhase::NONE;
}

void CloseBeforeReconnect() {
    if (!IsInBattle()) UIDialogManager::Instance().HideAllActiveDialogsWithException();
    UIManager::Instance().HideAllActiveMessageBox();  // such as whether to wait for the old answer
}

static void ShowMenuAnew(const Message&) {
    if (!SceneName::IsMenuScene() || IsInBattle()) return;
    Scenes::Load(SceneName::Main_Menu);
    const auto matrix = MatrixGameManager::Instance();
    if (matrix && matrix->IsOnBoard())
        After(0, [stage = matrix->confCurrentStage] {
            MatrixGameManager::InScene().SendRequestInitMatrix(*stage);
        });
}
static const bool follows = (Messages::Of(MessageType::OnReLoginSuccessful).Add<&ShowMenuAnew>(), true);

}  // namespace talvenor
