#include "events/wheel/PopupWheelOfFortune.h"

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Slider.h"
#include "engine/values/OrEmpty.h"
#include "events/EventTimes.h"
#include "events/Prizes.h"
#include "events/WaysToGetMore.h"
#include "events/wheel/SpinWheel.h"
#include "events/wheel/UIFWChestComp.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "model/config/ConfigWheelOfFortune.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/net/messages/EventMessages.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupWheelOfFortune, Extends<WheelDialog>(),
         MEMBERS(txtTicket, txtProgress, txtEndsIn, txtDropEndsIn, txtNumSpin, txtNumSpinMulti, btnSpin,
                 btnSpinMulti, notiSpin, notiSpinMulti), Member<&Self::pnlChest>().Rows<UIFWChestComp>(),
         MEMBERS(progressBar, ChestTooltip, Rewards), Operation<&Self::OnClickedSpin>(),
         Operation<&Self::OnClickedGetMore>());

static constexpr auto kEvent = GameEventType::FortuneWheel;

void PopupWheelOfFortune::Shown() {
    WaysToGetMore::Hide(*this);
    ShowWheel(*GameConfigManager::ConfigWheelOfFortune);
    CountDown();
    EveryUnscaled(1, Visit(), [this] { CountDown(); });
    MarkAsSeen();
}

void PopupWheelOfFortune::MarkAsSeen() {
    const auto& event = Me().Data.KeyEvent->fortuneWheel;
    if (!event || event->seenEvent || useMockupData) return;
    ServerAPINetwork::Tell(MarkAsSeenFortuneWheelRequest{.seenDaily = true});
}

void PopupWheelOfFortune::CountDown() {
    txtDropEndsIn->SetText(EventTimes::DropsEndText(kEvent));
    txtEndsIn->SetText(EventTimes::SecondsTo(EventTimes::EndOf(kEvent)) > 0 ? EventTimes::EndText(kEvent)
                                                                            : "");
}

void PopupWheelOfFortune::UpdateNumTicket() {
    constexpr int kMulti = 5;
    const int tickets = Me().GetNumFortuneWheelTicket();
    const auto paint = [&](const Ref<SceneObject>& button, const Ref<Label>& label, int price) {
        const bool canPay = tickets >= price;
        label->SetColor(GameUtils::GetColorByStringHex(canPay ? "#fff2c5" : "#f2433f"));
        button->Get<Image>()->SetMaterial(canPay ? nullptr : SpriteResource::UIGrayScale_half);
    };
    txtTicket->SetText(std::to_string(tickets));
    paint(btnSpin, txtNumSpin, 1);
    paint(btnSpinMulti, txtNumSpinMulti, kMulti);
    notiSpin->SetActive(tickets > 0);
    notiSpinMulti->SetActive(tickets >= kMulti);
}

void PopupWheelOfFortune::MoveToState(State state) {
    WheelDialog::MoveToState(state);
    for (const Ref<SceneObject>& button : {btnSpin, btnSpinMulti}) button->SetActive(IsIdle());
    if (!IsIdle()) return;
    UpdateNumTicket();
    RenderPanelProgress();
}

void PopupWheelOfFortune::OnClickedSpin(int num) {
    if (!IsIdle()) return;
    if (Me().GetNumFortuneWheelTicket() < num) return OnClickedGetMore();
    claim_.showsReward = false;
    claim_.Send(ClaimFortuneWheelRewardRequest{.numSpin = num},
                [this](ClaimFortuneWheelRewardResponse& answer) {
                    UpdateNumTicket();
                    SpinToPrizes(answer.listItemIdxReceived);
                });
}

// --- Chests

void PopupWheelOfFortune::RenderPanelProgress() {
    const auto& table = *GameConfigManager::ConfigWheelOfFortuneMilestoneReward;
    const int points = OrEmpty(Me().Data.KeyEvent->fortuneWheel).progressPoint;
    const auto most = static_cast<float>(std::max(table.GetMaxMilestone(), 1));
    txtProgress->SetText(std::to_string(points));
    progressBar->SetLimits(0, most);
    progressBar->SetValue(static_cast<float>(points));
    Rows(pnlChest, table.Records().size(), [&](int i, UIFWChestComp& chest) {
        progressBar->Place(*chest.Owner().Get<Box>(), static_cast<float>(table.Records()[i]->milestone));
        chest.ShowPlace(i, table.Records().size());
        chest.LoadConfig(*table.Records()[i], *this);
    });
}

void PopupWheelOfFortune::ClaimChest(const ConfigWheelOfFortuneMilestoneRewardRecord& chest) {
    ChestTooltip->SetActive(false);
    claim_.showsReward = false;  // the answer doesn't contain the reward
    claim_.Send(ClaimFortuneWheelChestRequest{.chestId = chest.id}, [this, &chest] {
        RenderPanelProgress();
        UpdateNumTicket();
        ShowPrize(chest.GenerateGiftPack());
    });
}

void PopupWheelOfFortune::ShowChestReward(const ConfigWheelOfFortuneMilestoneRewardRecord& chest) {
    Rewards->SetGiftPack(chest.GenerateGiftPack());
    ChestTooltip->SetActive(true);
}

// --- Panels over the dialog

void PopupWheelOfFortune::OnClickedBackground() {
    WheelDialog::OnClickedBackground();
    ChestTooltip->SetActive(false);
}

/// Shows where to get more tickets. Tickets stop dropping before the event ends, but the countdowns show the
/// end of the event.
void PopupWheelOfFortune::OnClickedGetMore() {
    if (!IsIdle()) return;  // the player would miss the prizes
    const auto time = [] {
        const int seconds = EventTimes::SecondsTo(EventTimes::EndOf(kEvent));
        return seconds < 1 ? Translate("UI_DROPS_HAVE_ENDED")
                           : Translate("UI_NAMED", Translate("UI_ENDS_IN"),
                                       GameUtils::GetStringTimeByTotalSeconds_Chinese(seconds, true));
    };
    std::vector<WayToGetMore> ways = WaysToGetMore::ForEventItem(EventFortuneWheel());
    for (WayToGetMore& way : ways) {
        way.time = time;
        way.isOver = [] { return UtcTime::Now() > EventTimes::EndOfDrops(kEvent); };
    }
    WaysToGetMore::Show(*this, std::move(ways));
}

}  // namespace talvenor
