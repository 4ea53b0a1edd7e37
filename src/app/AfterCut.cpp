#include "battle/GameManager.h"
#include "engine/core/Messages.h"
#include "engine/time/After.h"
#include "foundation/SceneName.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixGameManager.h"
#include "net/NetSignals.h"
#include "net/api/APINetworkHandler.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

// What a lost connection changes on the screen. A battle, a recording and their results stay, and go on.
// Elsewhere everything may be out of date when the connection is back: the menu is built anew then, with the
// board of the matrix over it if the player was there.

namespace talvenor {

/// Not only with the new menu: a reward that the login brings would close with them.
static void CloseDialogs() {
    if (!GameManager::IsInBattle()) UIDialogManager::Instance().HideAllActiveDialogsWithException();
    UIManager::Instance().HideAllActiveMessageBox();  // such as whether to wait for the old answer
}

static void ShowMenuAnew() {
    const auto matrix = MatrixGameManager::Instance();
    const auto* stage = matrix && matrix->IsOnBoard() ? matrix->confCurrentStage : nullptr;
    if (GameManager::IsInBattle()) {
        // The board waits for the end of a fight that the server may have counted already.
        if (stage) matrix->matrixBoard->SetupMatrixBoard(*stage);
    } else if (SceneName::IsMenuScene()) {
        Scenes::Load(SceneName::Main_Menu);
        if (stage) After(0, [stage] { MatrixGameManager::InScene().SendRequestInitMatrix(*stage); });
    }
}

static const bool follows = [] {
    APINetworkHandler::OnReconnect().Add<&CloseDialogs>();
    Messages::Of(MessageType::OnReLoginSuccessful).Add<&ShowMenuAnew>();
    return true;
}();

}  // namespace talvenor
