#include "social/explore/PopupFriendExploreReward.h"

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigFriendExploreQuest.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

DESCRIBE(PopupFriendExploreReward, Extends<UIDialog>(), MEMBERS(txtTitle, itemGrid));

void PopupFriendExploreReward::Shown() {
    if (useMockupData) param_ = "royal";
    const auto* chest = GameConfigManager::ConfigFriendExploreChestReward->GetConfigByChestId(param_);
    if (!chest) return CloseDialog();
    txtTitle->SetText(Translate(chest->chestName));
    GiftPack kinds;
    for (const FriendExploreReward& entry : chest->ListReward()) kinds.AddItems({{entry.itemId, 1}});
    itemGrid->SetGiftPack(kinds);
}

}  // namespace talvenor
