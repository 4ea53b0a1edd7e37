#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class Image;
class ItemGrid;
class Label;
class Slider;
enum class EMatrixTile : int;
struct ConfigMatrixGameModeRecord;

/// Shows the rewards that are left in the chests of a stage.
class UIMatrixRemainingReward : public Component {
public:
    Ref<ItemGrid> itemGrid;

    /// Shows what the remaining chests of one kind contain, or a message if none is left.
    void ShowUI(const ConfigMatrixGameModeRecord& stage, EMatrixTile chest);
    void HideUI();
};

/// A stage of the matrix, with the player's progress, and buttons to begin and to finish it.
class UIMatrixStageSelection : public Component {
public:
    Ref<SceneObject> goFx;  // the stage is under way
    Ref<Image> imgLand, imgStage;
    Ref<Label> txtStageName, txtStageInfo, txtStageProgress, txtProgressWood, txtProgressGold;
    Ref<Slider> stageProgress, woodProgress, goldProgress;
    Ref<Button> btnBeginStage, btnFinishStage;
    Ref<UIMatrixRemainingReward> uiRemainingReward;

    std::function<void()> onFinished;

    void ShowUI(const ConfigMatrixGameModeRecord& stage);
    void OnClickedBeginAdventure();
    void OnClickedFinishAdventure();
    void OnClickedShowWood();
    void OnClickedShowGold();

private:
    void SendRequestInitStage();

    const ConfigMatrixGameModeRecord* conf = nullptr;
};

}  // namespace talvenor
