#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class UIMatrixStageSelection;

struct PopupEventMatrixParam {
    int stage = 0;  // the numbers of event stages begin at 1000
};

/// A stage of the matrix that belongs to an event.
class PopupEventMatrix : public DialogWith<PopupEventMatrixParam> {
public:
    Ref<UIMatrixStageSelection> stageSelection;

    void Shown() override;
    void CloseDialog() override;

private:
    void ShowStage();
    void Leave() { UIDialog::CloseDialog(); }
};

}  // namespace talvenor
