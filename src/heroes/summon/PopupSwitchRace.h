#pragma once

#include "engine/core/Ref.h"
#include "model/heroes/ERace.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;
class UISwitchRaceComp;

/// Lets the player choose another race for today's special scrolls. Until midnight, the player can switch
/// freely between unlocked races.
class PopupSwitchRace : public UIDialog {
public:
    Ref<SceneObject> raceContent;
    Ref<CountTimerComp> txtTimeRemaining;

    void Shown() override;
    void Hidden() override;

private:
    void Setup();
    void LoadRaces();
    void OnClickedSwitchRace(ERace race);
    void Buy(ERace race);
    void Choose(ERace race);

    ERace curRaceSelected_ = ERace::None;
    RequestSender ask_{this};
    bool isOpen_ = false;
};

}  // namespace talvenor
