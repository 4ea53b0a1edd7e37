#pragma once

#include "engine/time/Routine.h"
#include "model/data/ItemInstance.h"
#include "model/heroes/ERace.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class GearComp;
class Label;
struct RaceOnRing;

struct PopupGearResetRaceParam {
    ItemRef gearInstance;

    bool IsComplete() const { return gearInstance != nullptr; }
};

/// Changes the race of a gear for a scroll. Heroes of that race gain more from the gear. A light runs around
/// a ring of races. When it has stopped, the player can still return to the old race.
class PopupGearResetRace : public DialogWith<PopupGearResetRaceParam> {
public:
    Ref<GearComp> curGearView;
    Ref<SceneObject> pnlRace;  // the ring
    Ref<Label> txtHeroesNeedDesc;
    Ref<SceneObject> pnlHeroes;
    Ref<Button> btnChangeRace, btnAbandon, btnSave;

    void OnClickedReset();
    void OnAbandonClicked();
    void OnSaveClicked() { CloseDialog(); }

    void Shown() override;
    void Hidden() override;
    /// Closes the dialog, unless the light is running.
    void CloseDialog() override;

private:
    enum class Step { StartUp, Rolling, Result };

    void MoveTo(Step step);
    RaceOnRing& FindRaceOnRing(ERace race) const;
    /// Lights one race on the ring, or none for -1.
    void SetCurrentIdxRace(int index);
    Routine Roll(ERace result);
    void RenderHeroesInNeed();

    ERace currentRace_{};
    Step step_{};
    bool hasChanged_ = false;  // other screens have to be told
    RequestSender ask_{this};
};

}  // namespace talvenor
