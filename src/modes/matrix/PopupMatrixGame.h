#pragma once

#include "engine/values/List.h"
#include "ui/UIDialog.h"

namespace talvenor {

class HeroTierComp;
class Label;
struct ConfigMatrixGameModeRecord;

/// What lies over the matrix board while the player explores a floor: where he is, what he carries, how his
/// heroes are. The middle belongs to the board.
class PopupMatrixGame : public UIDialog {
public:
    Ref<SceneObject> nodeFloorUIContent;  // a sign for each floor
    Ref<SceneObject> pnlItems;            // a button for each slot
    Ref<HeroTierComp> heroResurrected;
    Ref<SceneObject> uiHeroResurrected;
    Ref<SceneObject> btnHeroes;
    Ref<Label> txtTitle;

    // What the run tells it.
    void UpdateTitle(const ConfigMatrixGameModeRecord& stage);
    void ShowHeroResurrected(std::string_view instanceId);
    void PlayUIFxHitStatus();
    void PlayUIFxHealStatus();

    void OnClickedBack();
    void OnClickedBag();
    void OnClickedHeroes();
    void OnClickedSelectItem(int slot);

    void Init() override;
    void Shown() override;
    void Hidden() override;
    void CloseDialog() override;

private:
    void LoadNodeFloorUI();
    void LoadSlotItems();
};

}  // namespace talvenor
