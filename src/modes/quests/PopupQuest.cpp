#include "modes/quests/PopupQuest.h"

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Toggle.h"
#include "model/data/PlayerSignals.h"
#include "model/modes/QuestLineModel.h"
#include "model/modes/QuestLines.h"
#include "modes/quests/QuestTabComp.h"
#include "modes/quests/UICompletedQuest.h"
#include "ui/UIManager.h"
#include "ui/menu/UIRemote.h"

namespace talvenor {

DESCRIBE(PopupQuest, Extends<UIDialog>(), Child<ToggleGroup>("Tabs"),
         Member<&Self::toggleDaily, &Self::OnChangedTab>().In("Tabs"),
         Member<&Self::toggleWeekly, &Self::OnChangedTab>().In("Tabs"),
         Member<&Self::toggleProcess, &Self::OnChangedTab>().In("Tabs"),
         MEMBERS(notifyDaily, notifyWeekly, notifyProcess, quests));

static const UIRemote::Way way({UIDirection::POPUP_DAILY_QUEST},
                               [](UIDirection) { OpenDialog<PopupQuest>({PopupQuest::Tab::Daily}); });

void PopupQuest::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    quests->isPreview = useMockupData;
    Messages::ListenWhileShown<&PopupQuest::ShowNotices>(MessageType::OnQuestChange, this);
    const Ref<Toggle> tabs[] = {toggleDaily, toggleWeekly, toggleProcess};
    tabs[static_cast<int>(param_.tab)]->ShowOn(true);
    OnChangedTab();
    ShowNotices();
}

void PopupQuest::OnChangedTab() {
    quests->Show(toggleDaily->IsOn()    ? QuestLineName::DAILY
                 : toggleWeekly->IsOn() ? QuestLineName::WEEKLY
                                        : QuestLineName::PROGRESS);
}

void PopupQuest::ShowNotices() {
    const int stage = Me().Statistic.Stage;
    const auto show = [&](const Ref<SceneObject>& notice, std::string_view name) {
        notice->SetActive(HasClaimable(*QuestTabComp::GetQuestLine(name), name, stage));
    };
    show(notifyDaily, QuestLineName::DAILY);
    show(notifyWeekly, QuestLineName::WEEKLY);
    show(notifyProcess, QuestLineName::PROGRESS);
}

void PopupQuest::Hidden() {
    if (const ClientDataPlayer* me = PlayerMe()) UICompletedQuest::Remember(*me);
}

}  // namespace talvenor
