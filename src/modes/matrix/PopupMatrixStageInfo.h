#pragma once

#include "engine/values/Text.h"
#include "ui/UIDialog.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

class Button;
class Image;
class Label;
class Slider;
class UIMatrixStageSelection;
struct ConfigMatrixGameModeRecord;

/// A stage in the list. The last card announces stages to come.
class UIMatrixStageComp : public Component {
public:
    using Stage = ConfigMatrixGameModeRecord;

    Ref<Image> imgStage;
    Ref<Label> txtStageName, txtRewardProgress;
    Ref<Slider> pnlRewardProgress;
    Ref<SceneObject> imgStageLocked, imgNoti, imgUnderWay;

    std::function<void()> OnSelect;

    void LoadUI(const Stage& stage);
    void LoadUIEmpty();
    void OnClickedSelect();
    static bool IsLocked(const Stage& stage);

private:
    void PlayUnlock();

    bool prevStageLocked_ = false;  // as the player saw it last
};

/// What the player has to do to unlock a stage.
class UIMatrixStageRequirement : public OverPanel {
public:
    Ref<Label> txtStageName, txtUnlockAt, txtProgression;
    Ref<SceneObject> imgTickUnlockAt, imgTickProgression, pnlProgression;

    void ShowUI(const ConfigMatrixGameModeRecord& stage);
    void HideUI() { Hide(); }
};

/// The stages of the matrix, without those of events. They are unlocked by progress in the campaign and in
/// the stage before.
class PopupMatrixStageInfo : public UIDialog {
public:
    Ref<SceneObject> stageContent;
    Ref<UIMatrixStageSelection> stageSelection;
    Ref<UIMatrixStageRequirement> stageRequirement;

    void Shown() override;

private:
    void Setup();
    void OnSelectStage(const ConfigMatrixGameModeRecord& stage);
    static void MarkAsRead(int stage);
};

}  // namespace talvenor
