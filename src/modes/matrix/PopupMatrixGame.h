#pragma once

#include "engine/values/List.h"
#include "model/modes/EMatrixTile.h"
#include "ui/UIDialog.h"

namespace talvenor {

class HeroTierComp;
class Image;
class Label;
struct ConfigMatrixGameModeRecord;

/// The screen around the matrix board while the player explores a floor. It shows the player's progress and
/// the collected items, and when the heroes are hit or healed.
class PopupMatrixGame : public UIDialog {
public:
    Ref<Label> txtTitle;
    Ref<SceneObject> nodeFloorUIContent;  // a sign for each floor
    Ref<SceneObject> listItems;           // a button for each slot, with the picture of what it holds
    Ref<SceneObject> btnHeroes;
    Ref<SceneObject> particleEnemyHit, particleHeal;  // effects over btnHeroes
    Ref<SceneObject> uiHeroResurrected;
    Ref<HeroTierComp> heroResurrected;
    Ref<SceneObject> pnlInfo;  // explains the board, and covers it

    void UpdateTitle();
    void ShowHeroResurrected(std::string_view instanceId);
    void PlayUIFxHitStatus();
    void PlayUIFxHealStatus();

    void OnClickedBack();
    void OnClickedBag();
    void OnClickedHeroes();
    void OnClickedInfo();
    void OnClickedSelectItem(int slot);

    void Init() override;
    void Shown() override;
    void Hidden() override;
    void CloseDialog() override { OnClickedBack(); }

private:
    void LoadFloors();
    void LoadSlotItems();
    void UseItem(int slot, const List<EMatrixTile>& targets);
    static void Flash(const Ref<SceneObject>& sign);
};

}  // namespace talvenor
