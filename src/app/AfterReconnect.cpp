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

// Brings the screen up to date after a lost connection. A battle or a replay goes on, and its result stays on
// the screen. Everything else may be out of date, so the menu is loaded again, with the matrix board over it
// if the player was there.

namespace talvenor {

/// Closes the open dialogs before the new login begins. If this waited until the menu is loaded again, it
/// would also close a reward that the login brings.
static void CloseDialogs() {
    if (!GameManager::IsInBattle()) UIDialogManager::Instance().HideAllActiveDialogsWithException();
    UIManager::Instance().HideAllActiveMessageBox();  // such as one that offers to wait for an answer
}

static void ShowMenuAnew() {
    const auto matrix = MatrixGameManager::Instance();
    const auto* stage = matrix && matrix->IsOnBoard() ? matrix->confCurrentStage : nullptr;
    if (GameManager::IsInBattle()) {
        // Updates the board behind the fight, because the server may have counted the fight already.
        if (stage) matrix->matrixBoard->SetupMatrixBoard(*stage);
    } else if (SceneName::IsMenuScene()) {
        Scenes::Load(SceneName::Main_Menu);
        if (stage) After(0, [stage] { MatrixGameManager::GetOrCreate().SendRequestInitMatrix(*stage); });
    }
}

static const bool follows = [] {
    APINetworkHandler::OnReconnect().Add<&CloseDialogs>();
    Messages::Of(MessageType::OnReLoginSuccessful).Add<&ShowMenuAnew>();
    return true;
}();

}  // namespace talvenor
