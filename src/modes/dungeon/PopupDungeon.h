#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;
class HeroTierComp;
class Label;
class UIDungeonElixir;
class UIDungeonNode3D;
class UIDungeonTreasureHunterInfo;
struct DungeonCompletedNodeResponse;
struct DungeonMode;
struct PFDungeonNode;

/// The player's run through the dungeon: the map of the floor, and buttons for heroes, runes and elixirs. The
/// map takes the place of the battlefield, and is kept when the screen closes.
class PopupDungeon : public UIDialog {
public:
    /// Set when the player opens the last chest, so that the end of the run is shown after its reward.
    static inline bool isFinishedDungeon = false;

    Ref<Label> txtFloor;
    Ref<CountTimerComp> txtExpired;
    Ref<UIDungeonElixir> pnlElixir;
    Ref<SceneObject> pnl_not_enough;  // says that no elixir is left
    Ref<SceneObject> uiHeroResurrected;
    Ref<HeroTierComp> heroResurrected;
    Ref<Label> txtHeroResurrectNoti;
    Ref<Button> btnElixir, btnEventTreasureHunt, btnNextFloor;
    Ref<UIDungeonTreasureHunterInfo> pnlTreasureHunterInfo;

    void OnClickedShowHeroesList();
    void OnClickedShowRuneList();
    void OnClickedElixir();
    void OnClickedFindMore();
    void HideElixir();
    void OnClickedInfo();
    void OnClickedTreasureHunt();
    void OnClickedChangeNextFloor();
    void OnHideHeroResurrectUI();
    void ShowHeroResurrected(const Text& heroInstanceId, bool isResurrect);

    void Init() override;
    void Shown() override;
    void Hidden() override;
    void OnFrame() override;

private:
    std::shared_ptr<DungeonMode> Run() const;
    void Enter();
    void SetupNode();
    void ShowTitle();
    void ShowHero();
    void ShowRefreshing();
    void CheckEventComponents();
    bool IsPanelOpen() const;

    void OnCompletedNode(const DungeonCompletedNodeResponse& answer);
    void OnChangeNextFloor(const std::shared_ptr<PFDungeonNode>& node);
    void OnClosePopupReward();
    void OnReceiveSyncData(const List<int>& changed);

    Ref<UIDungeonNode3D> uiNode3D_;
    std::shared_ptr<PFDungeonNode> nextNode_;
    bool firstShowDialog_ = true;  // hero and camera are put in place without an animation
    bool isInside_ = false;        // the map has taken the place of the menu
    DateTime session_;             // the end of the run that is shown
};

}  // namespace talvenor
