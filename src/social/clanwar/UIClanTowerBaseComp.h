#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Label;
class Slider;
class UIClanTowerInfoComp;
struct ClanWar;

/// A tower of the war in short; a tap tells who defends it.
class UIClanTowerBaseComp : public Component {
public:
    Ref<Label> txtTowerName, txtMemberAssigned;
    Ref<Slider> hpBar;            // what is left to conquer, on days of battle
    Ref<SceneObject> yourBaseGO;  // before a battle: the player's own team stands here
    Ref<Image> imgIconTower;

    void LoadUI(const Ref<UIClanTowerInfoComp>& info, const ClanWar& war, int tower, bool isOpponent);
    void OnClickedShowTower();

private:
    Ref<UIClanTowerInfoComp> towerInfo;
    int towerId = 0;
    bool isOpponent_ = false;
};

}  // namespace talvenor
