#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "engine/values/Map.h"
#include "model/modes/TowerRace.h"

namespace talvenor {

class Label;
class ScrollView;
class UITowerLevelComp;

/// Shows the floors of a tower around the player's current floor. After a victory, the view climbs to the
/// next floor.
class UITower : public Component {
public:
    Ref<ScrollView> scroll;
    Ref<SceneObject> towerContent;  // the roof, and below it the floors
    Ref<Label> txtTitleInfo, txtBodyInfo;

    talvenor::TowerRace TowerRace{};

    /// Returns the menu's tower page, even while it is hidden, or null without a menu.
    static Ref<UITower> Find();
    void Show(talvenor::TowerRace tower);
    void SetupTower();

    void OnLeaderboardClick();
    void OnInforclick();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ShowInfo();
    void ShowFloors(int current);
    Ref<UITowerLevelComp> FloorOf(int level) const;
    void GoTo(int level, float seconds);
    Routine Climb(int current);

    Map<talvenor::TowerRace, int> cachedCurrentLevel = kEmpty;  // the floor that the player saw last
    RoutineHandle climb_;
};

}  // namespace talvenor
