#include "social/clan/PopupClanCheckIn.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigClan.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/social/ClanActivity.h"
#include "model/social/MasterClan.h"
#include "social/SocialSignals.h"
#include "social/clan/ClientClanManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(UIClanCheckInComp, MEMBERS(imgBackground, txtCheckIn, itemGrid));
DESCRIBE(PopupClanCheckIn, Extends<UIDialog>(), MEMBERS(txtNum),
         Member<&Self::pnlCheckIns>().Rows<UIClanCheckInComp>(), MEMBERS(pnlNoReward, pnlReward),
         Member<&Self::itemGrid>().In("pnlReward"), Member<&Self::receiveInTimer>().In("pnlReward"));

void UIClanCheckInComp::LoadData(int checkedIn, const GiftPack& reward, bool isReached) {
    txtCheckIn->SetText(std::to_string(checkedIn));
    imgBackground->Owner().SetActive(isReached);
    itemGrid->SetGiftPack(reward);
}

void PopupClanCheckIn::Shown() {
    Messages::ListenWhileShown<&PopupClanCheckIn::Setup>(MessageType::OnClanReceiveCheckedInMessage, this);
    Setup();
}
void PopupClanCheckIn::Setup() {
    constexpr int kMockup = 7;
    const auto& clan = ClientClanManager::myClan;
    if (!clan && !useMockupData) return;
    const int total = useMockupData ? kMockup : clan->sharedInfo->totalCheckedIn;
    const int reached = GameConfigManager::configClanCheckIn->GetCurrentIdxCheckedIn(total);
    const Map<int, GiftPack> rewards = ConfigClanCheckIn::GetListCheckInRewards();
    txtNum->SetText(std::to_string(total));
    Rows(pnlCheckIns, rewards.size(), [&](int i, UIClanCheckInComp& row) {
        const auto& [members, reward] = rewards.At(i);
        row.LoadData(members, reward, members == reached);
    });
    const auto& mine = Me().Data.KeyClan.activity;
    const bool hasCheckedIn =
        useMockupData || (mine && mine->checkIn != 0);  // or else the player gets nothing
    const GiftPack* reward = hasCheckedIn ? rewards.Find(reached) : nullptr;
    pnlNoReward->SetActive(!reward);
    pnlReward->SetActive(reward != nullptr);
    if (!reward) return;
    itemGrid->SetGiftPack(*reward);
    receiveInTimer->InitRenewal(
        UtcTime::Tomorrow(), [this] { Setup(); }, "UI_RECEIVE_IN");
}

}  // namespace talvenor
