#pragma once

#include <string>
#include <vector>

#include "model/modes/TowerRace.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Image;
class Label;
class PopupTowerRace;

/// A tower in the list. If it is closed, it says on which days it opens.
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

/// Lets the player choose a tower. One tower is for all heroes and always open. Some races have a tower of
/// their own, which is only open on certain days.
class PopupTowerRace : public UIDialog {
public:
    Ref<SceneObject> comps;

    /// Returns the towers in the order to show them: first the one that is always open, then one that is open
    /// today.
    static std::vector<TowerRace> Towers();
    static bool IsOpen(TowerRace tower);
    /// Returns the text key that says why a tower is closed today or has reached its daily limit, or an empty
    /// text. Doesn't check whether there is a floor left to win.
    static std::string Refusal(TowerRace tower);

    void Choose(TowerRace tower);

    void Shown() override;
    void Hidden() override;

private:
    void ShowTowers();

    bool isLeaving_ = false;  // the dialog is open, and no tower is chosen yet
};

}  // namespace talvenor
