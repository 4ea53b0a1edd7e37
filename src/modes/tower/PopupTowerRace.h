#pragma once

#include <string>
#include <vector>

#include "model/modes/TowerRace.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Image;
class Label;
class PopupTowerRace;

/// A tower to choose, and when it is open.
class UITowerRaceComp : public Component {
public:
    Ref<Image> imgSign;
    Ref<Label> txtName, txt_progress, txt_activeDate;
    Ref<SceneObject> pnl_deactiveDate;

    void Setup(TowerRace tower, const Ref<PopupTowerRace>& chooser);
    void OnClick();

private:
    TowerRace type_{};
    Ref<PopupTowerRace> chooser_;
};

/// The towers: one for all heroes, and those of the races, which have their days.
class PopupTowerRace : public UIDialog {
public:
    Ref<SceneObject> comps;

    /// Returns the towers in the order to show them: first the one that is always open, then today's.
    static std::vector<TowerRace> Towers();
    static bool IsOpen(TowerRace tower);
    /// Returns the text key of the reason why the player can't climb it now, or nothing if he can.
    static std::string Refusal(TowerRace tower);

    void Choose(TowerRace tower);

    void Shown() override;
    void Hidden() override;

private:
    void ShowTowers();

    bool isLeaving_ = false;  // no tower has been chosen
};

}  // namespace talvenor
