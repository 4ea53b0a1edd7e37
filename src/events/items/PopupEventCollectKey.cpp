#include "events/items/PopupEventCollectKey.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Picture.h"
#include "engine/io/Preferences.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Toggle.h"
#include "events/EventTimes.h"
#include "events/Prizes.h"
#include "events/WaysToGetMore.h"
#include "events/items/CollectKeyPanels.h"
#include "foundation/UtcTime.h"
#include "items/ItemDetailsComp.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigCollectKeyReward.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Rewards.h"
#include "model/events/ItemEvents.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"
#include "net/NetSignals.h"
#include "platform/GameAnalytic.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"
#include "ui/widgets/CollectParticleController.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

/// A cell of the wall. It shows a closed brick, a hole, the way up, or a reward.
struct CollectKeyBrick : Component {
    enum Look { Closed, Open, Portal, Item };
    Ref<ItemDetailsComp> item;
    Ref<SceneObject> imgBrick, imgPortal;
    Ref<Button> btnOpen;

    void Show(Look look, std::function<void()> onTap = {}) {
        Tween::StopAll(&Owner());
        Owner().transform.SetLocalScale(Vector3(1));
        imgBrick->SetActive(look == Closed);
        imgPortal->SetActive(look == Portal);
        item->Owner().SetActive(look == Item);
        btnOpen->Owner().SetActive(static_cast<bool>(onTap));
        OnTap(*btnOpen, std::move(onTap));
    }
    void ShowItem(const ConfigCollectKeyRewardRecord& reward, bool glows = false) {
        item->SetupItem(MakeItemDetail(reward.itemId, reward.quantity));
        item->SetEmpty(false);
        item->fxGO->SetActive(glows);
        Show(Item);
    }
    /// Lets a reward fly to its place, and leaves a hole.
    void Collect() {
        ItemGrid::PlayGetItemEffect(*item);
        Show(Open);
    }
};
DESCRIBE(CollectKeyBrick, MEMBERS(item, imgBrick, imgPortal, btnOpen));
DESCRIBE(PopupEventCollectKey, Extends<UIDialog>(),
         MEMBERS(txtKeyQuantity, txtKeyAnim, txtFloor, txtChallengeTime),
         Member<&Self::content>().Rows<CollectKeyBrick>(),
         MEMBERS(itemDesire, tutHandItem, tutHandBegin, btnBegin, btnAutoSearch, pnlConfirmAutoSearch,
                 toggleAutoSearch, blockRayCastDuringAnim, selectItemGO, itemListGO),
         Operation<&Self::OnClickedBegin>(), Operation<&Self::OnClickedAutoSearch>(),
         Operation<&Self::OnClickedCancelAutoSearch>(), Operation<&Self::OnClickedShowSelectItem>(),
         Operation<&Self::OnClickedShowListItem>(), Operation<&Self::OnClickedGetMore>(),
         Operation<&Self::OnClickedEndAnim>());

namespace {

constexpr int kBricks = EventCollectKey::kBricks, kRow = 6;
constexpr int kFirstChoosableReward = 100;  // ids of the rewards that the player can choose begin here
// How many seconds after a brick was opened its reward flies away, or the dialog with the wanted item opens.
constexpr float kUntilItFlies = 0.5f, kUntilPrize = 0.75f;
constexpr auto kSkipConfirmationUntil = "AutoSearchCollectKey";

int Keys() { return Me().Inventory.CountOf("EVENT_COLLECT_KEY"); }
}  // namespace

void PopupEventCollectKey::Shown() {
    claim_.showsReward = false;
    found_ = kEmpty;
    WaysToGetMore::Hide(*this);
    txtKeyAnim->Owner().SetActive(false);
    pnlConfirmAutoSearch->SetActive(false);
    selectItemGO->Owner().SetActive(false);
    itemListGO->Owner().SetActive(false);
    Block(false);
    Setup();
    TimerCountDown();
    EveryUnscaled(1, Visit(), [this] { TimerCountDown(); });
    Messages::ListenWhileShown<&PopupEventCollectKey::OnSyncData>(MessageType::OnReceiveSyncDataMessage,
                                                                  this);
}
/// Redraws the tower when the server sends new data, because the tower begins anew each week. While an action
/// of the player is still being shown, this does nothing.
void PopupEventCollectKey::OnSyncData() {
    if (!claim_.IsAwaited() && !blockRayCastDuringAnim->IsActive()) Setup();
}
void PopupEventCollectKey::OnEscapePress() {
    if (!blockRayCastDuringAnim->IsActive()) CloseDialog();
}
void PopupEventCollectKey::TimerCountDown() {
    txtChallengeTime->SetText(EventTimes::DropsEndText(GameEventType::Collect_Key));
}

// --- The board

void PopupEventCollectKey::Setup() {
    const EventCollectKey* event = PlayerCollectKey();
    if (!event) return;
    ShowSearch(*event);
    event->hasBegun ? ShowBricks() : ShowPreview();
}

/// Shows everything but the wall.
void PopupEventCollectKey::ShowSearch(const EventCollectKey& event) {
    const auto* desired = event.FindDesiredReward();
    const int closed = kBricks - event.listBrickUnlocked.Count();
    txtFloor->SetText(Translate("UI_EVENT_COLLECT_KEY_FLOOR", event.floor));
    txtKeyQuantity->SetText(std::to_string(Keys()));
    itemDesire->SetEmpty(!desired);
    if (desired) itemDesire->SetupItem(MakeItemDetail(desired->itemId, desired->quantity));
    itemDesire->SetSelected(event.claimedDesireReward != 0);
    btnBegin->SetActive(!event.hasBegun);
    btnAutoSearch->SetActive(event.hasBegun && closed > 0 && Keys() >= closed);
    tutHandItem->SetActive(!desired && !event.claimedDesireReward);
    tutHandBegin->SetActive(desired && !event.hasBegun);
}

/// Shows how many keys are left, and how many have just been used.
void PopupEventCollectKey::ShowKeys(int left, int used) {
    txtKeyQuantity->SetText(std::to_string(left));
    txtKeyAnim->SetText("-" + std::to_string(used));
    txtKeyAnim->Owner().SetActive(true);
    Tween::StopAll(txtKeyAnim);
    txtKeyAnim->SetAlpha(1);
    Tween::FadeTo(txtKeyAnim, 0, 0.5f).Delayed(0.5f);
}

void PopupEventCollectKey::ShowBricks() {
    const EventCollectKey& event = *PlayerCollectKey();
    Rows(content, kBricks, [&](int i, CollectKeyBrick& brick) {
        const int* reward = event.listBrickUnlocked.Find(i);
        if (!reward)
            brick.Show(CollectKeyBrick::Closed, [this, i] { OnClickOpenBrick(i); });
        else if (*reward >= kFirstChoosableReward)
            brick.Show(CollectKeyBrick::Portal, [this] { OnClickedMoveNextFloor(); });
        else
            brick.Show(CollectKeyBrick::Open);
    });
}

/// Shows the possible rewards before the search begins. The first cell is for the item that the player wants.
void PopupEventCollectKey::ShowPreview() {
    const auto* desired = PlayerCollectKey()->FindDesiredReward();
    const auto& common = GameConfigManager::ConfigCollectKeyReward->listRewardCommon;
    Rows(content, common.size() + 1, [&](int i, CollectKeyBrick& brick) {
        if (i > 0) return brick.ShowItem(*common[i - 1]);
        if (desired) brick.ShowItem(*desired);
        brick.item->SetEmpty(!desired);
        brick.item->fxGO->SetActive(desired != nullptr);
        brick.Show(CollectKeyBrick::Item, [this] { OnClickedShowSelectItem(); });
    });
}

// --- Buttons

template <class Done>
void PopupEventCollectKey::Ask(Action action, int brick, Done done) {
    if (blockRayCastDuringAnim->IsActive()) return;
    claim_.Send(
        EventCollectKeyRequest{.eventType = GameEventType::Collect_Key, .act = action, .brickIndex = brick},
        done);
}

void PopupEventCollectKey::OnClickedBegin() {
    const EventCollectKey* event = PlayerCollectKey();
    if (!event || !event->FindDesiredReward()) return ShowFloatingText("UI_SELECT_ITEM_EMPTY");
    Ask(Action::INIT, -1, [this] { Run(PlayBegin()); });
}

void PopupEventCollectKey::OnClickOpenBrick(int index) {
    if (Keys() < 1) return ShowFloatingText("UI_NOT_ENOUGH_KEY");
    Ask(Action::USE_KEY, index, [this, index](EventCollectKeyResponse& answer) {
        const auto* found = GameConfigManager::ConfigCollectKeyReward->GetConfigById(answer.rewardId);
        if (!found) return Setup();
        Report(*found);
        if (Owner().IsShown()) Run(Reveal(index, *found));
        if (!found->IsDesireReward()) return;
        // Not a part of Reveal(), which ends if the player leaves the tower.
        AfterUnscaled(Owner().IsShown() ? kUntilPrize : 0, this, [found] {
            GiftPack pack;
            AddReward(pack, found->itemId, found->quantity);
            ShowPrize(pack);
        });
    });
}

void PopupEventCollectKey::OnClickedMoveNextFloor() {
    if (PlayerCollectKey()->listBrickUnlocked.Count() >= kBricks) return GoToNextFloor();
    Confirm(
        "UI_CONFIRM_NEXT_FLOOR", this, [this] { GoToNextFloor(); }, "UI_CONFIRM", MessageBox::OK);
}
void PopupEventCollectKey::GoToNextFloor() {
    Ask(Action::MOVE_NEXT_FLOOR, -1, [this] { Run(PlayNextFloor()); });
}

void PopupEventCollectKey::OnClickedAutoSearch(int fromConfirmPopup) {
    const DateTime now = UtcTime::Now();
    if (fromConfirmPopup) {
        if (toggleAutoSearch->IsOn())
            Preferences::SetText(kSkipConfirmationUntil, UtcTime::Tomorrow().Format("yyyy-MM-dd HH:mm:ss"));
    } else if (now >= UtcTime::Read(Preferences::GetText(kSkipConfirmationUntil))) {
        return pnlConfirmAutoSearch->SetActive(true);
    }
    pnlConfirmAutoSearch->SetActive(false);
    if (Keys() < 1) return ShowFloatingText("UI_NOT_ENOUGH_KEY");
    Ask(Action::AUTO_SEARCH, -1, [this](EventCollectKeyResponse& answer) {
        if (answer.listRewardsAutoSearch.empty()) return;
        found_ = answer.listRewardsAutoSearch;
        for (const auto& [brick, id] : found_)
            if (const auto* reward = GameConfigManager::ConfigCollectKeyReward->GetConfigById(id))
                Report(*reward);
        if (!Owner().IsShown()) return ShowPrize(Found(false), false);  // the player has left meanwhile
        Run(RevealAll());
    });
}
void PopupEventCollectKey::OnClickedCancelAutoSearch() { pnlConfirmAutoSearch->SetActive(false); }

void PopupEventCollectKey::OnClickedShowSelectItem() {
    const EventCollectKey* event = PlayerCollectKey();
    if (!event) return;
    if (event->claimedDesireReward) return ShowFloatingText("UI_REWARD_COLLECTED");
    selectItemGO->Setup(event->IsUltimateFloor(), [this] {
        Setup();
        itemDesire->PlayAppearEffect();
        if (PlayerCollectKey()->hasBegun) return ShowFloatingText("UI_CHANGE_ITEM_SUCCESS", FloatingType::OK);
        content->Child(0)->Get<CollectKeyBrick>()->item->PlayAppearEffect();
    });
}
void PopupEventCollectKey::OnClickedShowListItem() { itemListGO->Setup(); }

void PopupEventCollectKey::OnClickedGetMore() {
    WaysToGetMore::Show(*this, WaysToGetMore::ForEventItem(EventCollectKey()));
}

// --- Animations

void PopupEventCollectKey::Block(bool on) { blockRayCastDuringAnim->SetActive(on); }

void PopupEventCollectKey::OnClickedEndAnim() {
    StopRoutines();
    Block(false);
    Setup();
    Run(ShowFound());
}

/// Closes the wall, one brick after the other.
Routine PopupEventCollectKey::PlayBegin() {
    constexpr float kSeconds = 6.25f, kEach = 0.3f;
    Setup();
    Block(true);
    for (int i = 0; i < kBricks; ++i) content->Child(i)->transform.SetLocalScale(Vector3(0));
    for (int i = 0; i < kBricks; ++i) {
        Tween::ScaleTo(content->Child(i), 1, kEach);
        co_await UnscaledSeconds((kSeconds - kEach) / kBricks);
    }
    co_await UnscaledSeconds(kEach);
    Block(false);
    Setup();
}

/// Removes the wall, and shows the next floor.
Routine PopupEventCollectKey::PlayNextFloor() {
    constexpr float kDown = 1.5f, kUp = 1.75f, kEach = 0.3f;
    Block(true);
    for (int row = 0; row < kRow; ++row) {
        for (int i = 0; i < kRow; ++i) Tween::ScaleTo(content->Child(row * kRow + i), 0, kEach);
        co_await UnscaledSeconds(kDown / kRow);
    }
    Setup();
    for (int i = 0; i < content->ChildCount(); ++i) {
        content->Child(i)->transform.SetLocalScale(Vector3(0));
        Tween::ScaleTo(content->Child(i), 1, kEach).Delayed((kUp - kEach) * static_cast<float>(i) / kBricks);
    }
    co_await UnscaledSeconds(kUp);
    Block(false);
    Setup();
}

/// Reports that the player has found the item that he wanted. Common rewards aren't reported.
void PopupEventCollectKey::Report(const ConfigCollectKeyRewardRecord& found) {
    if (found.IsDesireReward())
        GameAnalytic::EventForbiddenIslandCollectedFloorReward(found.itemId, PlayerCollectKey()->floor,
                                                               Me().Statistic.Stage);
}

/// Shows what was behind a brick. A common reward then flies to its place, and the item that the player
/// wanted leaves the way up. The other bricks stay as they are, because they may be showing a reward, too.
Routine PopupEventCollectKey::Reveal(int brick, const ConfigCollectKeyRewardRecord& found) {
    ShowSearch(*PlayerCollectKey());
    ShowKeys(Keys(), 1);
    auto* cell = content->Child(brick)->Get<CollectKeyBrick>();
    cell->ShowItem(found, found.IsDesireReward());
    cell->item->PlayAppearEffect();
    if (!found.IsDesireReward()) {
        co_await UnscaledSeconds(kUntilItFlies);
        co_return cell->Collect();
    }
    Celebrate(*cell);
    co_await UnscaledSeconds(kUntilPrize);
    cell->Show(CollectKeyBrick::Portal, [this] { OnClickedMoveNextFloor(); });
}

/// Lets stars fly from the brick that has hidden the wanted item to the picture of that item.
void PopupEventCollectKey::Celebrate(CollectKeyBrick& cell) {
    constexpr int kStars = 12;
    itemDesire->SetSelected(true);
    CollectParticleController::Play(Pictures::Find("Icons/star"), &cell.Owner(), &itemDesire->Owner(),
                                    kStars);
}

/// Shows what was behind all bricks, row by row. Until then, the bricks look closed, and their keys count.
Routine PopupEventCollectKey::RevealAll() {
    constexpr float kEachRow = 1;
    Setup();
    itemDesire->SetSelected(false);
    Block(true);
    const auto cellOf = [this](int brick) { return content->Child(brick)->Get<CollectKeyBrick>(); };
    for (const auto& [brick, reward] : found_) cellOf(brick)->Show(CollectKeyBrick::Closed);
    int left = Keys() + found_.Count();
    for (int row = 0; row < kBricks / kRow; ++row) {
        int used = 0;
        for (const auto& [brick, id] : found_) {
            if (brick / kRow != row) continue;
            ++used;
            const auto* reward = GameConfigManager::ConfigCollectKeyReward->GetConfigById(id);
            if (!reward) continue;
            cellOf(brick)->ShowItem(*reward, true);
            cellOf(brick)->item->PlayAppearEffect();
            if (reward->IsDesireReward()) Celebrate(*cellOf(brick));
        }
        if (used == 0) continue;
        left -= used;
        ShowKeys(left, used);
        co_await UnscaledSeconds(kUntilItFlies);
        for (const auto& [brick, id] : found_) {
            const auto* reward = GameConfigManager::ConfigCollectKeyReward->GetConfigById(id);
            if (brick / kRow == row && reward && !reward->IsDesireReward()) cellOf(brick)->Collect();
        }
        co_await UnscaledSeconds(kEachRow - kUntilItFlies);
    }
    Block(false);
    Setup();
    co_await ShowFound();
}

GiftPack PopupEventCollectKey::Found(bool onlyDesired) const {
    GiftPack rewards;
    for (const auto& [brick, id] : found_) {
        const auto* reward = GameConfigManager::ConfigCollectKeyReward->GetConfigById(id);
        if (reward && (!onlyDesired || reward->IsDesireReward()))
            AddReward(rewards, reward->itemId, reward->quantity);
    }
    return rewards;
}

/// Shows the item that the player has searched for, and then all rewards.
Routine PopupEventCollectKey::ShowFound() {
    const GiftPack all = Found(false), desired = Found(true);
    found_ = kEmpty;
    if (!desired.IsEmpty()) {
        ShowPrize(desired);
        while (IsPrizeOpen()) co_await NextFrame();
    }
    if (!all.IsEmpty()) ShowPrize(all, false);
}

}  // namespace talvenor
