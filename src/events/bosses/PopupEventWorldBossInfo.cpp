#include "events/bosses/PopupEventWorldBossInfo.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Slider.h"
#include "engine/values/OrEmpty.h"
#include "events/bosses/EventBossLogs.h"
#include "events/bosses/WorldBossBoard.h"
#include "heroes/abilities/TranquiBoss.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/ConfigWorldBossReward.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/events/EventBoss.h"
#include "model/events/GameEventType.h"
#include "model/events/WorldBoss.h"
#include "model/net/messages/BossMessages.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(PopupEventWorldBossInfo, Extends<EventBossPage>(), MEMBERS(txtAura, BossProgress, txtBossProgress),
         Member<&Self::Star>().Rows<Image>(), MEMBERS(imgNoti),
         Member<&Self::btnRefresh, &Self::OnClickedRefreshBtn>());

PopupEventWorldBossInfo::PopupEventWorldBossInfo()
    : EventBossPage(GameMode::WORLD_BOSS, UIDialogName::PopupEventWorldBossReward,
                    UIDialogName::PopupEventWorldBossInfo) {}

static EventWorldBoss MyEvent() { return OrEmpty(Me().Data.KeyEvent->eventWorldBoss); }
static int PriceOfRefresh() { return ConfigSingleValue::GetIntValue("REFRESH_WORLD_BOSS"); }

void PopupEventWorldBossInfo::Shown() {
    EventBossPage::Shown();
    ShowProgress(WorldBossBoard::CrownsOfAll());
    SetupBossProgress();
}

EventBossPage::Attempts PopupEventWorldBossInfo::AttemptsToday() const {
    const ConfigEventRecord* window = ConfigEvent::GetEvent(boss_.event);
    return {.left = MyEvent().limitChallange, .all = window ? window->maxDailyActive : 0};
}

void PopupEventWorldBossInfo::ShowAttempts() {
    EventBossPage::ShowAttempts();
    const char* aura = EventBoss::AuraTextKey(TranquiBossAuraAction::GetBossPhaseIndex());
    txtAura->Owner().SetActive(aura != nullptr);
    if (aura) txtAura->SetText(Translate(aura));
    const EventWorldBoss event = MyEvent();
    const bool canRefresh = !IsOver() && event.limitChallange < 1 && event.limitRefresh > 0;
    btnChallenge->Owner().SetActive(!IsOver() && !canRefresh);
    btnRefresh->Owner().SetActive(canRefresh);
    if (IsOver()) txtAttemptRemaining->SetText(Translate("UI_CHALLENGE_HAD_ENDED"));
    if (!canRefresh) return;
    PriceTag::Show(*btnRefresh, "GE", PriceOfRefresh());
    txtAttemptRemaining->SetText(Translate("UI_NAMED", Translate("UI_WORLD_BOSS_REFRESHES"),
                                           Format("{0}/{1}", event.limitRefresh, AttemptsToday().all)));
}

void PopupEventWorldBossInfo::OnClickedRefreshBtn() {
    if (MyEvent().limitRefresh < 1) return ShowFloatingText("UI_DAILY_REFRESH_EXHAUSTED");
    ConfirmPrice("UI_WORLD_BOSS_REFRESH", "GE", PriceOfRefresh(), this, [this] {
        if (Me().Currency.Gem < PriceOfRefresh()) return ShowFloatingText("UI_NOT_ENOUGH_GEM");
        refresh_.Send(WorldBossRefreshRequest{}, [this] { ShowAttempts(); });
    });
}

void PopupEventWorldBossInfo::SetupBossProgress() {
    AskOnce(Visit(), WorldBossGetTotalItemRequest{},
            [this](WorldBossGetTotalItemResponse& answer) {
                PFDataManager::Instance().CachedTotalItemWorldBoss = answer.totalItem;
                ShowProgress(answer.totalItem);
            },
            nullptr, {.showLoading = false, .showError = false});
}

/// Shows how many crowns all players have won together. Each fifth of the goal lights a star.
void PopupEventWorldBossInfo::ShowProgress(int total) {
    double required = 0;
    for (const auto* row : GameConfigManager::ConfigWorldBossServerReward->Records())
        required += row->requiredPoint;
    const double share = required > 0 ? std::clamp(total / required, 0.0, 1.0) : 0;
    BossProgress->SetValue(static_cast<float>(share));
    txtBossProgress->SetText(WithUnit(FormatNumber(share * 100, "0.00"), "%"));
    constexpr int kStars = 5;
    Rows(Star, kStars, [&](int i, Image& star) {
        star.SetMaterial(share >= (i + 1.0) / kStars ? nullptr : SpriteResource::UIGrayScale);
    });
    imgNoti->SetActive(Me().Data.CanClaimServerReward(WorldBossBoard::CrownsOfAll()) ||
                       Me().Data.CanClaimIndividualReward(Me()));
}

}  // namespace talvenor
