#pragma once

#include "engine/values/List.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;
class QuestTabComp;
class Toggle;

/// The boot camp: a week of quests for new players. Each of the first five days opens some of them.
class PopupQuestBoot : public UIDialog {
public:
    Ref<QuestTabComp> quests;
    List<Ref<Toggle>> tabs = kEmpty;  // a day each
    List<Ref<SceneObject>> notifies = kEmpty;
    List<Ref<Button>> notOpenedButtons = kEmpty;  // over the days to come
    Ref<CountTimerComp> expiredAt;

    void OnToggleChange();
    void OnClickNotOpenedTap(int day);

    void Shown() override;

private:
    void ShowDays();
};

}  // namespace talvenor
