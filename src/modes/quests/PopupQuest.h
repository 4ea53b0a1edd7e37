#pragma once

#include <optional>

#include "ui/UIDialog.h"

namespace talvenor {

class QuestTabComp;
class Toggle;

struct PopupQuestParam {
    enum class Tab { Daily, Weekly, Progress };

    std::optional<Tab> tab;  // else the one that was open last
};

/// The quests of the day and of the week, and those for the long run.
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
