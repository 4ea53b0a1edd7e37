#include "modes/matrix/PopupEventMatrix.h"

#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/config/GameConfigManager.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/UIMatrixStageSelection.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupEventMatrix, Extends<UIDialog>(), MEMBERS(stageSelection));

void PopupEventMatrix::Shown() {
    stageSelection->onFinished = [this] { CloseDialog(); };
    Messages::ListenWhileShown<&PopupEventMatrix::ShowStage>(GameMatrixMessageType::OnMatrixDoneAdventuring,
                                                             this);
    ShowStage();
}

void PopupEventMatrix::ShowStage() {
    const int number = useMockupData ? ConfigMatrixGameModeRecord::kFirstEventStage : param_.stage;
    const auto* stage = GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(number);
    if (!stage) {
        LogError("There is no stage {} of the matrix", number);
        return Leave();
    }
    stageSelection->ShowUI(*stage);
}

/// Closes this dialog and returns to the list of events.
void PopupEventMatrix::CloseDialog() {
    OpenDialog(UIDialogName::PopupEvents);
    Leave();
}

}  // namespace talvenor
