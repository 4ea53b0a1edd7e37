#pragma once

#include "heroes/EClass.h"
#include "heroes/ERace.h"
#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;
class Label;
struct RentMercenarySlot;

/// The heroes that the player has borrowed of friends, and those that they would lend.
class PopupMercenary : public UIDialog {
public:
    Ref<SceneObject> rentHeroes;
    Ref<CountTimerComp> TimerComp;
    Ref<SceneObject> AllRace, pnlClazz;
    Ref<SceneObject> heroesTrans, nothingHere;
    Ref<SceneObject> NotifyApplicant;  // somebody wants one of the player's heroes

    /// What the player lends himself.
    void OnButtonSettingClick();

    void Init() override;
    void Shown() override;

private:
    void Refresh();
    void ShowRented();
    void ShowShared();
    void TellWhatIsNew(int count);
    void AskToReturn(const std::shared_ptr<RentMercenarySlot>& slot);

    ERace race_{};
    EClass clazz_{};
};

}  // namespace talvenor
