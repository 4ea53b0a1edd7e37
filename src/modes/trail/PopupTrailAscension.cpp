#include "modes/trail/PopupTrailAscension.h"

#include "assets/audio/SfxManager.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "items/ItemDetailsComp.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/net/messages/TrailAscensionMessages.h"
#include "model/rules/GameFormula.h"
#include "modes/ModeSignals.h"
#include "modes/trail/AscensionConditions.h"
#include "modes/trail/MyTrail.h"
#include "modes/trail/UIAscensionCollectReward.h"
#include "modes/trail/UITrailAscensionBattleInfo.h"
#include "modes/trail/UITrailAscensionBoard.h"
#include "modes/trail/UITrailAscensionFloorComp.h"
#include "modes/trail/UITrailAscensionHelpComp.h"
#include "modes/trail/UITrailAscensionRewardComp.h"
#include "net/NetSignals.h"
#include "platform/GameAnalytic.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(PopupTrailAscension, Extends<UIDialog>(), MEMBERS(scrollRect),
         Member<&Self::floorContent>().Rows<UITrailAscensionFloorComp>(),
         MEMBERS(timeEnd, naviMoveToChest, naviMoveDown, notiHelp, uiBattleInfo, uiListReward, uiHelp,
                 uiCollectReward, pnlLeaderboard, pnlItemToolCondition, itemRewardCondition, txtCondition,
                 pnlHelpRequest), Member<&Self::btnAskForHelp, &Self::OnClickedHelp>(),
         Operation<&Self::OnClickedShowHelpPopup>(), Operation<&Self::OnClickReward>(),
         Operation<&Self::OnClickedLeaderboard>(), Operation<&Self::OnClickedMoveToFloor>(),
         Operation<&Self::OnClickedMoveToAscensionChest>());

namespace {

/// Returns sample data for a preview: a player in the middle of the trail.
std::shared_ptr<TrailAscensionInfo> Preview() {
    auto trail = std::make_shared<TrailAscensionInfo>(
        TrailAscensionInfo{.enemyPowerRating = 200'000,
                           .currentFloorUnlocked = 5,
                           .nextReset = UtcTime::NextMonth(),
                           .timeEnd = UtcTime::NextMonth(),
                           .nextTimeOpenFullFloor = UtcTime::Tomorrow(),
                           .listRewardsClaimed = {{1, {0, 1}}, {2, {0}}},
                           .listRewardsUnlocked = {{1, {0, 1, 2}}, {2, {0}}, {3, {0, 2}}, {4, {0}}},
                           .friendPointEarned = 20});
    trail->listHelpRequest.push_back(std::make_shared<
                                     TrailAscensionPlayerHelpInfo>(TrailAscensionPlayerHelpInfo{
        .playFabId = "a", .displayName = "Alina", .level = 40, .avatar = 7, .server = 1, .floorToHelp = 3}));
    return trail;
}

}  // namespace

void PopupTrailAscension::Init() {
    uiListReward->screen = this;
    PriceTag::Show(*btnAskForHelp, "GE", GameFormula::GemCostHelpTrailAscension);
}

void PopupTrailAscension::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    if (ClientDataPlayer* me = PlayerMe(); me && useMockupData) me->Data.KeyTrailAscension.info = Preview();
    Messages::ListenWhileShown<&PopupTrailAscension::OnMoveToFloor>(MessageType::OnTrailAscensionMoveToFloor,
                                                                    this);
    Messages::ListenWhileShown<&PopupTrailAscension::OnMoveToReward>(
        MessageType::OnTrailAscensionMoveToReward, this);
    Messages::ListenWhileShown<&PopupTrailAscension::OnSyncData>(MessageType::OnReceiveSyncDataMessage, this);
    HidePanels();
    uiHelp->toggleRequests->ShowOn(true);
    uiListReward->toggleFloors->ShowOn(true);
    Setup();
    MoveTo(MyTrail()->currentFloorUnlocked, 0);
}

void PopupTrailAscension::Setup() {
    const auto trail = MyTrail();
    timeEnd->InitRenewal(
        trail->timeEnd, [this] { CloseDialog(); }, "UI_END_IN");
    notiHelp->SetActive(!trail->listHelpRequest.empty());

    const ConfigTrailAscensionRecord* month = GameConfigManager::ConfigTrailAscension->ThisMonth();
    const int floors = month ? month->listFloorEnemies.Count() : 0;
    current_ = nullptr;
    int won = 0;  // the floor that was won a moment ago
    if (GameManager::instance)
        won = std::exchange(GameManager::instance->trialAscensionJustCompletedFloor, 0);
    Rows(floorContent, floors + 1,
         [&](int i, UITrailAscensionFloorComp& row) {
             row.screen = this;
             const int floor = i < floors ? month->listFloorEnemies[i].floor : 0;
             if (floor == MyTrail()->currentFloorUnlocked || (floor == 0 && !current_))
                 current_ = row.Owner().Get<Box>();
             floor ? row.LoadUI(floor, floor == won) : row.ShowTop();
         },
         {.reversed = true});
}

/// Updates the screen, because friends may win floors or call for help at any time.
void PopupTrailAscension::OnSyncData(const List<int>& changed) {
    if (!changed.Contains(SyncEntityName::TRAIL_ASCENSION)) return;
    Setup();
    uiHelp->LoadUI();
}

// --- Scrolling

void PopupTrailAscension::MoveTo(int floor, float seconds) {
    Layout::Now(*Owner().Get<Box>());
    const int wanted = floor > TrailAscensionInfo::kTop ? 0 : floor;
    for (const auto& row : floorContent->GetAllInChildren<UITrailAscensionFloorComp>())
        if (row->Floor() == wanted) return scrollRect->CenterOnItem(*row->Owner().Get<Box>(), seconds);
}

constexpr float kClimb = 0.5f;  // seconds

void PopupTrailAscension::OnMoveToFloor(int floor) {
    HidePanels();
    MoveTo(floor, kClimb);
}
void PopupTrailAscension::OnMoveToReward() {
    HidePanels();
    MoveTo(0, kClimb);
}
void PopupTrailAscension::OnClickedMoveToFloor() { MoveTo(MyTrail()->currentFloorUnlocked, kClimb); }
void PopupTrailAscension::OnClickedMoveToAscensionChest() { MoveTo(0, kClimb); }

void PopupTrailAscension::OnFrame() {
    if (state != DialogState::Shown) return;
    // Each arrow is shown while its target is out of sight. The chest is at position 1.
    constexpr float kTop = 0.965f;
    naviMoveToChest->SetActive(scrollRect->VerticalPosition() < kTop);
    const auto view = scrollRect->Owner().Get<Box>()->WorldCorners();
    naviMoveDown->SetActive(current_ && current_->WorldCorners()[2].y < view[0].y);
}

// --- Panels over the floors

void PopupTrailAscension::HidePanels() {
    for (SceneObject* panel :
         {&uiBattleInfo->Owner(), &uiListReward->Owner(), &uiHelp->Owner(), &uiCollectReward->Owner(),
          &pnlLeaderboard->Owner(), pnlItemToolCondition.Get(), pnlHelpRequest.Get()})
        panel->SetActive(false);
}

void PopupTrailAscension::ShowBattleInfo(int floor) { uiBattleInfo->LoadUI(floor); }
void PopupTrailAscension::ShowUltimateRewards() { uiCollectReward->LoadUI(); }
void PopupTrailAscension::OnClickReward() { uiListReward->Open(); }
void PopupTrailAscension::OnClickedLeaderboard() { pnlLeaderboard->OnClickedLeaderboard(); }
void PopupTrailAscension::OnClickedShowHelpPopup() { uiHelp->Open(); }

void PopupTrailAscension::ShowItemRewardCondition(const AscensionReward& reward) {
    itemRewardCondition->SetupItem(MakeItemDetail(reward.itemId, reward.numReward));
    txtCondition->SetText(GetStringQuestCondition(reward));
    pnlItemToolCondition->SetActive(true);
}

// --- Help

/// Returns the text key of the reason why the player can't call for help, or null if he can.
static const char* FindHelpError(const TrailAscensionInfo& trail) {
    const int floor = trail.currentFloorUnlocked;
    return trail.listSentHelp.Contains(floor) ? "UI_SENT_HELP_ALREADY"
           : trail.IsTooEarly(floor)          ? "UI_NOT_UNLOCK_FLOOR"
                                              : nullptr;
}

void PopupTrailAscension::ShowHelpRequest() {
    if (const char* why = FindHelpError(*MyTrail())) return ShowFloatingText(why);
    pnlHelpRequest->SetActive(true);
}

void PopupTrailAscension::OnClickedHelp() {
    const int floor = MyTrail()->currentFloorUnlocked;
    if (Me().Currency.Gem < GameFormula::GemCostHelpTrailAscension)
        return ShowFloatingText("UI_NOT_ENOUGH_GEM");
    if (const char* why = FindHelpError(*MyTrail()))
        return ShowFloatingText(why);  // it may have changed meanwhile
    ask_.Send(TrailAscensionSendHelpRequest{.floor = floor}, [this, floor] {
        if (auto& sent = MyTrail()->listSentHelp; !sent.Contains(floor)) sent.push_back(floor);
        ShowFloatingText("UI_SENT_HELP_SUCCESS", FloatingType::GREEN);
        pnlHelpRequest->SetActive(false);
        GameAnalytic::AscensionTrialSendHelp(floor, Me().Statistic.Stage, Me().Statistic.Server);
    });
}

}  // namespace talvenor
