#include "modes/matrix/PopupEventMatrix.h"

#include "config/ConfigMatrixGameMode.h"
#include "config/GameConfigManager.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "modes/matrix/UIMatrixStageSelection.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupEventMatrix, Extends<UIDialog>(), MEMBERS(stageSelection));

void PopupEventMatrix::Shown() {
    const int number = useMockupData ? ConfigMatrixGameModeRecord::kFirstOfEvent : param_.stage;
    const auto* stage = GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(number);
    if (!stage) {
        LogError("There is no stage {} of the matrix", number);
        return Leave();
    }
    stageSelection->onBegun = [this] {
        UIManager::Instance().HideDialog(UIDialogName::PopupEvents);
        Leave();
    };
    stageSelection->onFinished = [this] { CloseDialog(); };
    stageSelection->ShowUI(*stage);
}

/// The way back leads to the other events.
void PopupEventMatrix::CloseDialog() {
    UIManager::Instance().ShowDialog(UIDialogName::PopupEvents);
    Leave();
}

}  // namespace talvenor
