#include "events/wheel/PopupWheelOfFortune.h"

#include "assets/audio/SfxManager.h"
#include "config/ConfigWheelOfFortune.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Slider.h"
#include "events/EventTimes.h"
#include "events/GameEventType.h"
#include "events/ItemEvents.h"
#include "events/Prizes.h"
#include "events/WaysToGetMore.h"
#include "events/wheel/SpinWheel.h"
#include "events/wheel/UIFWChestComp.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "net/messages/EventMessages.h"
#include "rules/GameUtils.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupWheelOfFortune, Extends<UIDialog>(), Member<&Self::txtTicket>(), Member<&Self::txtProgress>(),
         Member<&Self::txtEndsIn>(), Member<&Self::txtDropEndsIn>(), Member<&Self::txtNumSpin>(),
         Member<&Self::txtNumSpinMulti>(), Member<&Self::txtStop>(), Member<&Self::btnSpin>(),
         Member<&Self::btnSpinMulti>(), Member<&Self::btnStop>(), Member<&Self::btnSkip>(),
         Member<&Self::notiSpin>(), Member<&Self::notiSpinMulti>(), Member<&Self::pnlChest>().Rows<UIFWChestComp>(),
         Member<&Self::progressBar>(), Member<&Self::spinWheel>(), Member<&Self::ChestTooltip>(),
         Member<&Self::pnlProbability>(), Member<&Self::pnlChances>(), Member<&Self::pnlInfo>(),
         Member<&Self::Rewards>(), Member<&Self::TimeAutoSpin>(), Operation<&Self::OnClickedSpin>(),
         Operation<&Self::OnClickedStop>(), Operation<&Self::OnClickedSkip>(),
         Operation<&Self::OnClickedBackground>(), Operation<&Self::OnClickedGetMore>(),
         Operation<&Self::OnClickedProbability>(), Operation<&Self::OnClickedInfo>());

namespace {

constexpr auto kEvent = GameEventType::FortuneWheel;

const EventFortuneWheel* Record() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    return me ? me->Data.KeyEvent.fortuneWheel.get() : nullptr;
}
int Tickets() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    return me ? me->Inventory.CountOf("FORTUNE_WHEEL_TICKET") : 0;
}

}  // namespace

void PopupWheelOfFortune::Shown() {
    spinWheel->Initialize(*GameConfigManager::ConfigWheelOfFortune);
    ShowProbabilities(pnlChances, *GameConfigManager::ConfigWheelOfFortune);
    WaysToGetMore::Hide(*this);
    OnClickedBackground();
    currentRewardIdx_ = kEmpty;
    MoveToState(State::Idle);
    CountDown();
    EveryUnscaled(1, this, [this] { CountDown(); });
    MarkAsSeen();
}

void PopupWheelOfFortune::Hidden() {
    CancelStepsOf(this);
    StopRoutines();
    OnClickedBackground();
}

void PopupWheelOfFortune::MarkAsSeen() {
    const EventFortuneWheel* event = Record();
    if (!event || event->seenEvent || useMockupData) return;
    ServerAPINetwork::Instance().SendRequest(
        MarkAsSeenFortuneWheelRequest{.seenDaily = true},
        {.error = [](auto&, int code) { ServerErrorHandler::HandleError(code); }});
}

void PopupWheelOfFortune::CountDown() {
    txtDropEndsIn->SetText(EventTimes::DropsEnd(kEvent));
    txtEndsIn->SetText(EventTimes::SecondsTo(EventTimes::EndOf(kEvent)) > 0 ? EventTimes::Ends(kEvent) : "");
}

void PopupWheelOfFortune::UpdateNumTicket() {
    constexpr int kMulti = 5;
    const int tickets = Tickets();
    const auto paint = [&](const Ref<Label>& label, int price) {
        label->SetColor(GameUtils::GetColorByStringHex(tickets < price ? "#f2433f" : "#fff2c5"));
    };
    txtTicket->SetText(std::to_string(tickets));
    paint(txtNumSpin, 1);
    paint(txtNumSpinMulti, kMulti);
    notiSpin->SetActive(tickets > 0);
    notiSpinMulti->SetActive(tickets >= kMulti);
}

// --- Between the spins, and while it spins

void PopupWheelOfFortune::MoveToState(State state) {
    state_ = state;
    const bool isIdle = state == State::Idle;
    for (const Ref<SceneObject>& button : {btnSpin, btnSpinMulti}) button->SetActive(isIdle);
    for (const Ref<SceneObject>& button : {btnStop, btnSkip}) button->SetActive(!isIdle);
    if (!isIdle) return;
    UpdateNumTicket();
    RenderPanelProgress();
    spinWheel->ResetState();
}

void PopupWheelOfFortune::OnClickedSpin(int num) {
    if (state_ != State::Idle) return;
    if (Tickets() < num) return OnClickedGetMore();
    claim_.showsReward = false;
    claim_.Send(ClaimFortuneWheelRewardRequest{.numSpin = num},
                [this](ClaimFortuneWheelRewardResponse& answer) {
                    if (answer.listItemIdxReceived.empty() || !Owner().IsShown()) return;
                    currentRewardIdx_ = answer.listItemIdxReceived;
                    UpdateNumTicket();
                    MoveToState(State::Spin);
                    Run(StartSpinning(false));
                });
}

void PopupWheelOfFortune::ShowWhatIsLeft() {
    const int left = currentRewardIdx_.Count();
    txtStop->SetText(Translate("UI_STOP") + (left < 2 ? "" : " (" + std::to_string(left) + ")"));
    btnSkip->SetActive(left > 1);
}

Routine PopupWheelOfFortune::StartSpinning(bool isStopped) {
    while (!currentRewardIdx_.empty()) {
        ShowWhatIsLeft();
        if (!std::exchange(isStopped, false)) {
            SfxManager::Play2D("SFX_Menu_Btn_Tap");
            spinWheel->Spin(currentRewardIdx_.back());
            co_await Until([wheel = spinWheel.Get()] { return !wheel->IsSpinning(); });
        }
        const List<int> won{currentRewardIdx_.back()};
        currentRewardIdx_.pop_back();
        co_await ShowPrizes(won);
    }
    MoveToState(State::Idle);
}

Routine PopupWheelOfFortune::ShowPrizes(List<int> slots) {
    SfxManager::StopAll2D();
    // The one before may still be closing.
    while (IsPrizeOpen()) co_await NextFrame();
    ShowPrize(GameConfigManager::ConfigWheelOfFortune->GenerateGiftPackFromRecordIds(slots));
    const Delay patience = After(TimeAutoSpin, this, [] {
        const Ref<UIDialog> dialog =
            UIDialogManager::Instance().GetDialogShownByDialogName(UIDialogName::PopupReward);
        if (auto* reward = dynamic_cast<PopupReward*>(dialog.Get())) reward->OnClick();
    });
    while (IsPrizeOpen()) co_await NextFrame();
    Delay(patience).Cancel();
}

void PopupWheelOfFortune::OnClickedStop() {
    if (state_ != State::Spin || !spinWheel->IsSpinning()) return;
    StopRoutines();
    spinWheel->ResetState();
    Run(StartSpinning(true));
}

void PopupWheelOfFortune::OnClickedSkip() {
    if (state_ != State::Spin || currentRewardIdx_.empty()) return;
    StopRoutines();
    const List<int> all = std::exchange(currentRewardIdx_, kEmpty);
    MoveToState(State::Idle);
    Run(ShowPrizes(all));
}

void PopupWheelOfFortune::OnEscapePress() {
    if (state_ == State::Idle) CloseDialog();
}

// --- Chests

void PopupWheelOfFortune::RenderPanelProgress() {
    const auto& table = *GameConfigManager::ConfigWheelOfFortuneMilestoneReward;
    const EventFortuneWheel* event = Record();
    const int points = event ? event->progressPoint : 0;
    const auto most = static_cast<float>(std::max(table.GetMaxMilestone(), 1));
    txtProgress->SetText(std::to_string(points));
    progressBar->SetLimits(0, most);
    progressBar->SetValue(static_cast<float>(points));
    Rows(pnlChest, table.Records().size(), [&](int i, UIFWChestComp& chest) {
        const Vector2 place(static_cast<float>(table.Records()[i]->milestone) / most, 0.5f);
        auto* box = chest.Owner().Get<Box>();
        box->SetAnchors(place, place);
        box->SetAnchoredPosition({0, 0});
        chest.LoadConfig(*table.Records()[i], *this);
    });
}

void PopupWheelOfFortune::ClaimChest(const ConfigWheelOfFortuneMilestoneRewardRecord& chest) {
    ChestTooltip->SetActive(false);
    claim_.showsReward = false;  // the answer doesn't tell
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

// --- What lies over it

void PopupWheelOfFortune::OnClickedBackground() {
    for (const Ref<SceneObject>& panel : {ChestTooltip, pnlProbability, pnlInfo}) panel->SetActive(false);
}
void PopupWheelOfFortune::OnClickedProbability() { pnlProbability->SetActive(true); }
void PopupWheelOfFortune::OnClickedInfo() { pnlInfo->SetActive(true); }

/// The tickets end before the event does. The times go on to its end all the same.
void PopupWheelOfFortune::OnClickedGetMore() {
    using enum UIDirection;
    const auto time = [] {
        const int seconds = EventTimes::SecondsTo(EventTimes::EndOf(kEvent));
        return seconds < 1 ? Translate("UI_DROPS_HAVE_ENDED")
                           : Translate("UI_ENDS_IN") + ": " +
                                 GameUtils::GetStringTimeByTotalSeconds_Chinese(seconds, true);
    };
    std::vector<WayToGetMore> ways{{"UI_HUB_NAGA_BOSS", "event_naga_boss", {}, time},
                                   {"UI_IDLE_CHEST", "idle_chest_3", {POPUP_COLLECT_IDLE_REWARD}, time},
                                   {"UI_QUESTS", "icon_quest", {POPUP_DAILY_QUEST}, time},
                                   {"UI_EVENT_OFFER", "icon_merchant", {MERCHANT_EVENT_DEALS}, time}};
    ways[0].dialog = UIDialogName::PopupEventNagaBoss;
    for (WayToGetMore& way : ways)
        way.isOver = [] { return UtcTime::Now() > EventTimes::EndOfDrops(kEvent); };
    WaysToGetMore::Show(*this, std::move(ways));
}

}  // namespace talvenor
