#pragma once

#include <memory>

#include "ui/widgets/OverPanel.h"

namespace talvenor {

class Button;
class Label;
class UIClanWarMoveTeamBaseComp;
class UIPlayerInfoComp;
struct ClanTowerDefenseBasePlayer;

/// Where a team that defends the clan could stand instead: all bases of all towers.
class UIClanWarSetupMoveTeam : public OverPanel {
public:
    using Base = std::shared_ptr<ClanTowerDefenseBasePlayer>;

    Ref<SceneObject> contentTowerPlayer;
    Ref<UIPlayerInfoComp> playerInfoComp;  // whose team is moved
    int towerIdEdit = 0;
    Base defBaseEdit;

    void LoadUI(int tower, const Base& base);
    void OnClickedSlot(const UIClanWarMoveTeamBaseComp& slot);

    void OnEnabled() override;

private:
    void OnClanWarUpdate();
};

/// A tower with its bases.
class UIClanWarMoveTeamTowerComp : public Component {
public:
    Ref<Label> txtTowerName;
    Ref<SceneObject> bases;
};

/// A base, free or with a team.
class UIClanWarMoveTeamBaseComp : public Component {
public:
    Ref<UIPlayerInfoComp> playerComp;
    Ref<Button> btnMoveHere, btnSwap;
    Ref<SceneObject> markMoved;  // the team that is moved stands here
    int TowerId = 0;
    UIClanWarSetupMoveTeam::Base DefBase;

    void LoadUI(const Ref<UIClanWarSetupMoveTeam>& window, int tower,
                const UIClanWarSetupMoveTeam::Base& base);
    void OnClickedSwapTeam();

private:
    Ref<UIClanWarSetupMoveTeam> window_;
};

}  // namespace talvenor
