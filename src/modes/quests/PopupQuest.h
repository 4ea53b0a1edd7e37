#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class QuestTabComp;
class Toggle;

struct PopupQuestParam {
    enum class Tab { Daily, Weekly, Progress };

    Tab tab = Tab::Daily;
};

/// Shows the daily quests, the weekly quests, and the long-term quests.
class PopupQuest : public DialogWith<PopupQuestParam> {
public:
    using Tab = PopupQuestParam::Tab;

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
