#include "modes/quests/PopupQuestBoot.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "model/modes/IdleTime.h"
#include "model/modes/QuestLineModel.h"
#include "model/modes/QuestLines.h"
#include "modes/quests/QuestTabComp.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

DESCRIBE(PopupQuestBoot, Extends<UIDialog>(), MEMBERS(quests),
         Member<&Self::tabs, &Self::OnToggleChange>().Count(5), Member<&Self::notifies>().Count(5),
         Member<&Self::notOpenedButtons>().Count(5), MEMBERS(expiredAt));

static std::string NameOf(size_t day) { return "bootcamp_" + std::to_string(day + 1); }

void PopupQuestBoot::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    quests->isPreview = useMockupData;
    tabs[0]->ShowOn(true);
    for (size_t day = 0; day < tabs.size(); ++day)
        OnTap(*notOpenedButtons[day], [this, day] { OnClickNotOpenedTap(static_cast<int>(day) + 1); });
    ShowDays();
    OnToggleChange();
    Me().Data.OnBootCampChanged.AddWhileShown<&PopupQuestBoot::ShowDays>(this);
    EveryUnscaled(1, Visit(), [this] { ShowDays(); });  // a day may begin while the page is open
    const auto camp = Me().Data.KeyActivity.bootCampInfo;
    const DateTime end = camp && !useMockupData ? camp->expiredBootCampAt : UtcTime::Now().AddDays(1);
    expiredAt->Init(
        {}, end, [this] { CloseDialog(); }, "UI_EXPIRE_IN");
}

void PopupQuestBoot::ShowDays() {
    const ClientDataPlayer& me = Me();
    for (size_t day = 0; day < tabs.size(); ++day) {
        const auto line = QuestTabComp::GetQuestLine(NameOf(day));
        const bool isOpen = useMockupData || me.Data.IsActiveBootCamp(line.get(), static_cast<int>(day) + 1);
        tabs[day]->SetInteractable(isOpen);
        notOpenedButtons[day]->Owner().SetActive(!isOpen);
        notifies[day]->SetActive(isOpen && MyPFData::HasClaimableQuest(line.get(), me.Statistic.Stage));
    }
}

void PopupQuestBoot::OnToggleChange() {
    const auto day = std::ranges::find_if(tabs, [](const Ref<Toggle>& tab) { return tab->IsOn(); });
    quests->Show(NameOf(day - tabs.begin()));
}

void PopupQuestBoot::OnClickNotOpenedTap(int day) {
    const auto& camp = Me().Data.KeyActivity.bootCampInfo;
    if (!camp) return;
    const double seconds = (camp->OpensAt(day) - UtcTime::Now()).TotalSeconds();
    if (seconds < 0) return ShowDays();  // the day has just opened, or the camp has just ended
    UIManager::Instance().AddFloatingText(
        Translate("UI_NOT_OPENED_YET", GameUtils::GetStringTimeByTotalSeconds(static_cast<int>(seconds))));
}

}  // namespace talvenor
