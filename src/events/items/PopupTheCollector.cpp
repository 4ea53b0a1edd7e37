#include "events/items/PopupTheCollector.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "events/EventSignals.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigTheCollector.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/data/PFProfile.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/events/ItemEvents.h"
#include "model/net/messages/EventMessages.h"
#include "net/NetSignals.h"
#include "shop/merchant/BeginnerPackTab.h"
#include "social/friends/FriendsHere.h"
#include "ui/menu/UIRemote.h"
#include "ui/widgets/OnTap.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

/// A floor of the tower.
struct UITheCollectorChestComp : Component {
    Ref<Label> txtProgress;
    Ref<SceneObject> txtCollected, fxReward;
    Ref<Image> imgChest;
    Ref<Button> btnCollect;
    Ref<ItemGrid> pnlItemReward;
    Ref<FriendsHere> friends;
    const ConfigTheCollectorRecord* conf = nullptr;

    void LoadUI(const EventTreasureHunter* event) {
        const bool isClaimed = event && event->listChestClaimed.Contains(conf->id);
        const int found = event ? event->itemAccumulate : 0;
        const bool isReached = event && found >= conf->itemRequired;
        txtProgress->SetText(std::to_string(found) + "/" + std::to_string(conf->itemRequired));
        txtProgress->Owner().SetActive(!isReached && !isClaimed);
        btnCollect->Owner().SetActive(isReached && !isClaimed);
        fxReward->SetActive(isReached && !isClaimed);
        txtCollected->SetActive(isClaimed);
        if (const auto* looks = SpriteResource::GetListSpriteChests(conf->chestIcon))
            imgChest->SetPicture((*looks)[isClaimed ? 1 : 0]);
        GiftPack reward;
        reward.AddCustomRewards(conf->listRewards);
        pnlItemReward->SetGiftPack(reward);
    }
};
DESCRIBE(UITheCollectorChestComp,
         MEMBERS(txtProgress, txtCollected, fxReward, imgChest, btnCollect, pnlItemReward, friends));
DESCRIBE(PopupTheCollector, Extends<UIDialog>(),
         Member<&Self::floorContent>().Rows<UITheCollectorChestComp>(), MEMBERS(naviMoveUp, naviMoveDown),
         Operation<&Self::OnClickedScrollToChest>(), Operation<&Self::OnClickedMoveToQuest>().Button(),
         Member<&Self::btnMerchant, &Self::OnClickedMoveToMerchant>());

void PopupTheCollector::Shown() {
    if (!scrollRect_) scrollRect_ = floorContent->GetInParents<ScrollView>();
    next_ = nullptr;
    Messages::ListenWhileShown<&PopupTheCollector::OnSyncData>(MessageType::OnReceiveSyncDataMessage, this);
    Setup();
    for (int i = 0; i < floorContent->ChildCount(); ++i)
        floorContent->Child(i)->Get<UITheCollectorChestComp>()->friends->Show({});
    btnMerchant->Owner().SetActive(BeginnerPackTab::HasEventOffer(Me(), EventTreasureHunter().Item()));
    if (!next_) return;
    Layout::Now(*floorContent->Get<Box>());
    scrollRect_->CenterOnItem(*next_->Owner().Get<Box>(), 0);
}
/// Redraws the chests. When the event ends, unclaimed chests are sent by mail and disappear here.
void PopupTheCollector::OnSyncData(const List<int>& changed) {
    if (changed.Contains(SyncEntityName::EVENT_TREASURE_HUNTER)) Setup();
}
void PopupTheCollector::Setup() {
    const EventTreasureHunter* event = param_.eventType == GameEventType::Treasure_Hunter
                                           ? Me().Data.KeyEvent->treasureHunter.get()
                                           : nullptr;
    const auto& table = *GameConfigManager::ConfigTheCollector;
    const auto& chests = table.Records();
    const auto* nearest = table.FindRecordNearestToCollect(event ? event->itemAccumulate : 0);
    Ref<UITheCollectorChestComp> toClaim, reached;
    Rows(floorContent, chests.size(),
         [&](int i, UITheCollectorChestComp& floor) {
             floor.conf = chests[i];
             floor.LoadUI(event);
             OnTap(*floor.btnCollect, [this, &floor] { ClaimChest(*floor.conf); });
             if (!toClaim && floor.btnCollect->Owner().IsActive()) toClaim = &floor;
             if (floor.conf == nearest) reached = &floor;
         },
         {.reversed = true});
    const bool isAllClaimed = event && event->listChestClaimed.size() >= chests.size();
    next_ = toClaim ? toClaim : isAllClaimed ? nullptr : reached;
    LoadFriendProgressNetwork();
}

void PopupTheCollector::ClaimChest(const ConfigTheCollectorRecord& chest) {
    claim_.Send(EventCollectorClaimChestRequest{.eventType = param_.eventType, .confId = chest.id},
                [] { Messages::Send(MessageType::OnClaimedChestCollector); });
}

// --- The way to the next chest

void PopupTheCollector::OnFrame() {
    bool isAbove = false, isBelow = false;
    if (next_) {
        const auto floor = next_->Owner().Get<Box>()->WorldCorners();
        const auto view = scrollRect_->Owner().Get<Box>()->WorldCorners();
        isAbove = floor[0].y > view[2].y;
        isBelow = floor[2].y < view[0].y;
    }
    if (naviMoveUp->IsActive() != isAbove) naviMoveUp->SetActive(isAbove);
    if (naviMoveDown->IsActive() != isBelow) naviMoveDown->SetActive(isBelow);
}
void PopupTheCollector::OnClickedScrollToChest() {
    if (next_) scrollRect_->CenterOnItem(*next_->Owner().Get<Box>(), 0.3f);
}
void PopupTheCollector::OnClickedMoveToQuest() { UIRemote::Show({UIDirection::POPUP_DAILY_QUEST}); }
void PopupTheCollector::OnClickedMoveToMerchant() { UIRemote::Show({UIDirection::MERCHANT_EVENT_DEALS}); }

// --- Friends

void PopupTheCollector::LoadFriendProgressNetwork() {
    AskOnce(Visit(), EventCollectorGetFriendProgressRequest{.eventType = param_.eventType},
            [this](EventCollectorGetFriendProgressResponse& answer) {
                OnResponseFriendProgress(answer.Receipts);
            },
            nullptr, {.showLoading = false});
}

void PopupTheCollector::OnResponseFriendProgress(
    const List<std::shared_ptr<SyncPlayerDataReceipt>>& receipts) {
    struct Friend {
        FriendInfo info;
        int found = 0;
    };
    std::vector<Friend> friends;
    for (const auto& receipt : receipts) {
        const Text* json =
            receipt ? receipt->JsonEntities.Find(SyncEntityName::EVENT_TREASURE_HUNTER) : nullptr;
        if (!json) continue;
        auto event = FromJson<EventTreasureHunter>(*json);
        if (!event) continue;
        const Text* profile = receipt->JsonEntities.Find(SyncEntityName::PROFILE);
        auto who = FromJson<PFProfile>(profile ? std::string_view(*profile) : "{}");
        const int found = event->itemAccumulate;
        friends.push_back(
            {{.FriendPlayFabId = receipt->playerId,
              .TitleDisplayName = Translate(
                  "UI_NAMED", PublicPlayer{.name = who ? who->DisplayName() : Text()}.ShownName(), found),
              .Statistics = receipt->Statistic},
             found});
    }
    std::ranges::stable_sort(friends, std::ranges::greater(), &Friend::found);
    for (int i = 0; i < floorContent->ChildCount(); ++i) {  // from the highest floor
        const Ref<SceneObject> row = floorContent->Child(i);
        if (!row->IsActive()) continue;
        auto* floor = row->Get<UITheCollectorChestComp>();
        PFFriend::List here;
        std::erase_if(friends, [&](const Friend& one) {
            if (one.found < floor->conf->itemRequired) return false;
            here.push_back(one.info);
            return true;
        });
        floor->friends->Show(std::move(here), true);
    }
}

}  // namespace talvenor
