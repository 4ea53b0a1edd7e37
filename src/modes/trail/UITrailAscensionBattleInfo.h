#pragma once

#include "engine/scene/Component.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

class Button;
class CountTimerComp;
class EnemyPlaces;
class GroupAlpha;
class Image;
class Label;
class UITrailAscensionLogComp;
struct AscensionReward;

/// The condition for one of a floor's chests.
class AscensionConditionComp : public Component {
public:
    Ref<Image> imgChest;
    Ref<Label> txtCondition;
    Ref<SceneObject> heroContent;  // heroes who must be in the team
    Ref<SceneObject> imgTick;
    Ref<GroupAlpha> group;

    void Show(int floor, const AscensionReward& reward);
};

/// A floor of the trail before the battle: its enemies, and the conditions for its chests.
class UITrailAscensionBattleInfo : public OverPanel {
public:
    Ref<Label> txtFloor;
    Ref<EnemyPlaces> enemyContent;
    Ref<SceneObject> conditionContent;
    Ref<CountTimerComp> txtTimeUnlock;
    Ref<Button> btnBattle;
    Ref<UITrailAscensionLogComp> uiBattleLogs;

    void LoadUI(int floorToShow);

    void OnClickedBattle();
    void OnClickedBattleLogs();

private:
    int floor_ = 0;
};

}  // namespace talvenor
