#pragma once

#include "engine/scene/Component.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

class Button;
class ItemGrid;
class Label;
class PopupTrailAscension;
class Toggle;
struct AscensionRewardInfo;
struct ConfigTrailAscensionUltimateRewardRecord;

/// A floor of the trail with its rewards.
class AscensionFloorRewardComp : public Component {
public:
    Ref<Label> txtFloor;
    Ref<SceneObject> rewardContent;
    Ref<Button> btnProcess;

    void LoadUI(const AscensionRewardInfo& floor, const Ref<PopupTrailAscension>& screen);
};

/// One of the ultimate rewards: what can be chosen, and when it opens.
class UIAscensionItemComp : public Component {
public:
    Ref<Label> txtRequireUnlock;
    Ref<ItemGrid> rewardContent;
    Ref<SceneObject> heroContent;  // stands for any legendary hero

    void LoadUI(const ConfigTrailAscensionUltimateRewardRecord& conf);
};

/// Lists all rewards of the trail.
class UITrailAscensionRewardComp : public OverPanel {
public:
    Ref<Toggle> toggleFloors, toggleUltimate;
    Ref<SceneObject> pnlFloorReward, pnlAscensionReward;
    Ref<SceneObject> floorRewardContent, ascensionRewardContent;

    Ref<PopupTrailAscension> screen;

    void OnChangeToggle();
    void OnClickedAscensionReward();

    void OnEnabled() override { OnChangeToggle(); }
};

}  // namespace talvenor
