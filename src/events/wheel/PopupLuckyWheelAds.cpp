#include "events/wheel/PopupLuckyWheelAds.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/EventSignals.h"
#include "events/Prizes.h"
#include "events/wheel/SpinWheel.h"
#include "foundation/UtcTime.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/ConfigWheelOfFortune.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/modes/MatrixMode.h"
#include "model/net/messages/EventMessages.h"
#include "model/shop/AdsReward.h"
#include "platform/UICachedDataManager.h"
#include "shop/VideoReward.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupLuckyWheelAds, Extends<WheelDialog>(), MEMBERS(txtChance),
         Member<&Self::btnSpin, &Self::OnClickedSpin>());

static const ConfigWheelOfFortune& TableOf(GameMode mode) {
    using Tables = GameConfigManager;
    switch (mode) {
        case GameMode::TOURNAMENT:
            return *Tables::ConfigLuckyWheelTournament;
        case GameMode::DUNGEON:
            return *Tables::ConfigLuckyWheelDungeon;
        case GameMode::MATRIX:
            return *Tables::ConfigLuckyWheelMatrix;
        default:
            return *Tables::ConfigLuckyWheelArena;
    }
}

PopupLuckyWheelAds::Attempts PopupLuckyWheelAds::AttemptsToday(GameMode mode) {
    using namespace ConfigSingleValueName;
    const KeyAds& ads = Me().Data.KeyAds;
    const bool isDungeon = mode == GameMode::DUNGEON, isArena = mode == GameMode::ARENA;
    if (!isDungeon && !isArena && mode != GameMode::TOURNAMENT) return {};
    const auto& wheel = isDungeon ? ads.dungeonLuckyWheel
                        : isArena ? ads.arenaLuckyWheel
                                  : ads.tournamentLuckyWheel;
    int most = ConfigSingleValue::GetIntValue(isDungeon ? ADS_WHEEL_DUNGEON_MAX_CLAIM
                                              : isArena ? ADS_WHEEL_ARENA_MAX_CLAIM
                                                        : ADS_WHEEL_TOURNAMENT_MAX_CLAIM);
    if (!isDungeon && !Me().IsFreeUser()) most = std::min(most, UICachedDataManager::DefaultLuckyWheelTime());
    const int claimed = wheel && wheel->nextReset > UtcTime::Now() ? wheel->dailyClaimedReward : 0;
    return {std::clamp(most - claimed, 0, most), most};
}

void PopupLuckyWheelAds::Shown() {
    if (useMockupData) param_ = {.gameMode = GameMode::ARENA};
    VideoReward::ClaimWhenWatched(*this,
                                  [self = Ref(this), param = param_] { ClaimRewardSpin(self, param); });
    ShowWheel(TableOf(param_.gameMode));
}

void PopupLuckyWheelAds::MoveToState(State state) {
    WheelDialog::MoveToState(state);
    btnSpin->Owner().SetActive(IsIdle());
    const Attempts attempts = AttemptsToday(param_.gameMode);
    txtChance->Owner().SetActive(attempts.most > 0);
    txtChance->SetText(Translate("UI_TODAY_CHANCE", attempts.left, attempts.most));
}

void PopupLuckyWheelAds::OnClickedSpin() {
    if (!IsIdle() || ask_.IsAwaited()) return;
    const Attempts attempts = AttemptsToday(param_.gameMode);
    if (attempts.most > 0 && attempts.left < 1) return ShowFloatingText("UI_CLAIMED_ENOUGH_TODAY");
    VideoReward::Watch();
}

/// Claims the prize. If the dialog was closed meanwhile, shows the prize without a spin.
void PopupLuckyWheelAds::ClaimRewardSpin(const Ref<PopupLuckyWheelAds>& screen, const Param& param) {
    ask_.Send(ClaimFortuneWheelRewardAdsRequest{.gameMode = param.gameMode,
                                                .matrixClaimData = param.adsIndexInteract},
              [screen](ClaimFortuneWheelRewardAdsResponse& answer) {
                  if (screen && screen->Owner().IsShown() && screen->state == DialogState::Shown)
                      return screen->SpinToPrizes(answer.listItemIdxReceived);
                  if (answer.giftPack) ShowPrize(*answer.giftPack);
                  Messages::Send(MessageType::OnClaimedAdsLuckyWheel);
              });
}

void PopupLuckyWheelAds::OnAllShown() {
    Messages::Send(MessageType::OnClaimedAdsLuckyWheel);
    CloseDialog();
}

}  // namespace talvenor
