#include "events/hub/PopupEventsComp.h"

#include "data/PFDataManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "events/hub/HubEntries.h"
#include "foundation/UtcTime.h"
#include "heroes/collection/PopupTrialHero.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PlayerNotice.h"
#include "model/heroes/TrialHeroes.h"
#include "model/net/messages/AccountMessages.h"
#include "net/api/ServerAPINetwork.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupEventsComp, Extends<BaseNotificationComponent>(),
         MEMBERS(imgBackground, imgEvent, TxtEventName, ExpiredTime, ChallangeEnd, ImageNotify),
         Operation<&Self::OnClick>());

void PopupEventsComp::ShowEntry(const HubEntry& entry) {
    entry_ = &entry;
    Owner().name = ToString(entry.id);  // the tutorial finds the row by this name
    typeNoti = NoticeType::EVENT;
    trialHeroInfo = nullptr;
    imgBackground->SetPicture("door_" + Theme::PlaceOf(ToString(entry.dialog)) + "_free");
    imgEvent->SetPicture(entry.Picture());
    TxtEventName->SetText(Translate(entry.name));
    SetInteractComponent(true);
    HideMe();  // OnEnabled then checks whether the event runs
}

void PopupEventsComp::HideMe() { Owner().SetActive(false); }

void PopupEventsComp::OnEnabled() {
    UIDialogManager::Instance().OnCloseDialog.AddWhileShown<&PopupEventsComp::OnDialogClosed>(this);
    CheckShowNotice();
}
/// Checks the red dot again, because the player may have claimed the reward in the closed dialog.
void PopupEventsComp::OnDialogClosed() { CheckShowNotice(); }

void PopupEventsComp::SetInteractComponent(bool isActive) {
    constexpr float kResting = 0.35f;
    imgBackground->SetAlpha(isActive ? 1 : kResting);
    Owner().Get<Button>()->SetInteractable(isActive);
}

bool PopupEventsComp::CheckShowNotice() {
    if (!entry_) return false;
    if (trialHeroInfo) return CheckTrialHero();
    const ClientDataPlayer* me = player();
    const HubState state = me ? entry_->look(*me, *entry_) : HubState{.isShown = false};
    const bool hasNotice = state.isShown && state.isNew;
    ImageNotify->SetActive(hasNotice);
    Owner().SetActive(state.isShown);
    if (!state.isShown) return false;

    const auto count = [&](const Ref<CountTimerComp>& timer, DateTime until, std::string_view caption,
                           std::function<void()> end) {
        const bool isOver = until <= UtcTime::Now();
        timer->Owner().SetActive(until != DateTime());
        if (until != DateTime() && !isOver) timer->Init({}, until, std::move(end), caption);
        return !isOver;
    };
    SetInteractComponent(!state.isBetweenRounds);
    if (state.isBetweenRounds)
        count(ExpiredTime, state.until, state.caption, [this] { CheckShowNotice(); });
    else
        count(ExpiredTime, state.until, state.caption, [this] { HideMe(); });
    if (!count(ChallangeEnd, state.challengeUntil, "UI_CHALLENGE_ENDS_IN", [this] { HideMe(); }) &&
        state.challengeUntil != DateTime())
        ChallangeEnd->Say(Translate("UI_CHALLENGE_HAD_ENDED"));
    return hasNotice;
}

// --- Heroes on trial

void PopupEventsComp::CheckEvent(std::shared_ptr<TrialHeroInfo> hero) {
    ShowEntry(HubEntry::OfTrialHero());
    trialHeroInfo = std::move(hero);
    const std::string_view lent = trialHeroInfo->heroId;
    const std::string_view own = lent.substr(0, lent.rfind("_Trial"));
    if (const auto* record = GameConfigManager::configHero->GetConfigRecordByCatalogId(own))
        imgEvent->SetPicture("face_" + record->name);
    CheckTrialHero();
}
bool PopupEventsComp::CheckTrialHero() {
    const auto& notices = PFDataManager::Instance().notices;
    const int64_t* mark = notices ? notices->tickTrialHero.Find(trialHeroInfo->heroId) : nullptr;
    const bool isNew = !mark || *mark < UtcTime::CurrentSeconds();
    ChallangeEnd->Owner().SetActive(false);
    ExpiredTime->Owner().SetActive(true);
    ExpiredTime->Init({}, trialHeroInfo->endAt, {}, "UI_EXPIRE_IN");
    ImageNotify->SetActive(isNew);
    return isNew;
}

// --- A tap

void PopupEventsComp::MarkAsSeen() {
    if (!trialHeroInfo && !entry_->IsUnseen()) return;
    PFDataManager::Instance().EditNotices([this](PlayerNotice& notices) {
        int64_t& mark = trialHeroInfo ? notices.tickTrialHero[trialHeroInfo->heroId] : *entry_->Mark();
        mark = UtcTime::ConvertToUnixTimestamp(trialHeroInfo ? trialHeroInfo->endAt : entry_->markUntil());
    });
    if (!trialHeroInfo && entry_->whenSeen) entry_->whenSeen(player()->Statistic.Stage);
    ImageNotify->SetActive(false);
}

void PopupEventsComp::OnClick() {
    if (!entry_ || !player()) return;
    MarkAsSeen();
    std::any parameter;
    if (trialHeroInfo)
        parameter = PopupTrialHeroParam{.trialHero = trialHeroInfo, .callbacks = [self = Ref(this)] {
                                            if (self) self->HideMe();
                                        }};
    else if (entry_->parameter)
        parameter = entry_->parameter(*entry_);
    OpenDialog(entry_->dialog, std::move(parameter));
    if (entry_->id == EventID::BlackFriday)
        ServerAPINetwork::Tell(
            SaveCachesStatsRequest{.type = SaveCachesStatsRequest::SEE_EVENT_BLACK_FRIDAY, .value = 1});
}

}  // namespace talvenor
