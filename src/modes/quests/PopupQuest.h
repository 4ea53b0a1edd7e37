#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class QuestTabComp;
class Toggle;

/// What there is to do today, this week, and in the long run.
class PopupQuest : public UIDialog {
public:
    enum class Tab { Daily, Weekly, Progress };
    struct Param {
        Tab tab{};
    };

    Ref<Toggle> toggleDaily, toggleWeekly, toggleProcess;
    Ref<SceneObject> notifyDaily, notifyWeekly, notifyProcess;
    Ref<QuestTabComp> quests;

    void OnChangedTab();

    void Shown() override;
    void Hidden() override;

private:
    void ShowNotices();
};

}  // namespace talvenor
