#include "events/bosses/EventBossPage.h"

#include <string>
#include <utility>

#include "battle/BattleMode.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/EventSignals.h"
#include "events/EventTimes.h"
#include "events/bosses/EventBossLogs.h"
#include "heroes/collection/HeroTierInfoComp.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigWorldBossReward.h"
#include "model/config/GameConfigManager.h"
#include "model/events/EventBoss.h"
#include "model/events/GameEventType.h"
#include "net/NetSignals.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(EventBossPage, Extends<BossPage>(), MEMBERS(pnlLog), Operation<&Self::OnClickedLog>(),
         Operation<&Self::OnClickedEvent>());

EventBossPage::EventBossPage(GameMode mode, UIDialogName event, std::any parameter)
    : boss_(EventBoss::Of(mode)), event_(event), parameter_(std::move(parameter)) {}

void EventBossPage::Init() {
    BossPage::Init();
    pnlLog->boss = boss_.mode;
}

void EventBossPage::Shown() {
    // On a new day, the player can fight again.
    Messages::ListenWhileShown<&EventBossPage::ShowAttempts>(MessageType::OnReceiveSyncDataMessage, this);
    pnlLog->Hide();
    pnlLog->Forget();
    ShowBoss(boss_.bossId);
    bossTierInfoComp->LoadTier(Me().TierAverage, Me().DivisionAverage);  // of the player's best heroes
    txtBossName->SetText(Translate(boss_.name));
    List<Text> drops = kEmpty;
    for (const auto* tier : BattleMode::Of(boss_.mode).shareRewards().Records())
        if (drops.size() < 2 && !drops.Contains(tier->catalogId)) drops.push_back(tier->catalogId);
    ShowDrops(drops);
    expiredTime->Init(
        {}, EventTimes::EndOfDrops(boss_.event), [this] { ShowAttempts(); }, "UI_DROPS_ENDS_IN");
    ShowAttempts();
}

void EventBossPage::OnEscapePress() {
    CloseDialog();
    Messages::Send(MessageType::OnOpenClosePopupInBattleTab, UIDialogName::PopupEvents, true);
}

bool EventBossPage::IsOver() const { return EventTimes::SecondsTo(EventTimes::EndOfDrops(boss_.event)) < 1; }

void EventBossPage::ShowAttempts() {
    const Attempts today = AttemptsToday();
    pnlDecorDisappear->SetActive(!IsOver());
    txtAttemptRemaining->SetText(IsOver() ? Translate("UI_DROPS_HAVE_ENDED")
                                          : Translate("UI_NAMED", Translate("UI_DAILY_CHALLENGE_CHANCES"),
                                                      Format("{0}/{1}", today.left, today.all)));
    ButtonExtension::SetText(*btnChallenge,
                             Translate(today.left > 0 ? "UI_CHALLENGE" : "UI_CHALLENGE_EXHAUSTED"));
    ButtonExtension::SetImageMaterial(*btnChallenge, today.left > 0 || IsOver());
}

void EventBossPage::OnClickedChallengeBoss() {
    if (IsOver()) return ShowFloatingText("UI_DROPS_HAVE_ENDED");
    if (AttemptsToday().left < 1) return ShowFloatingText("UI_EVENT_DAILY_EXHAUSTED_NOTE");
    UIDialogManager::Instance().HideAllActiveDialogs();
    PopupSetupTeam::Open({.gameMode = boss_.mode});
}

void EventBossPage::OnClickedLog() { pnlLog->Show(); }

void EventBossPage::OnClickedEvent() {
    CloseDialog();
    OpenDialog(event_, parameter_);
}

}  // namespace talvenor
