#include "social/explore/UIChestRewardInfo.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigFriendExploreQuest.h"
#include "model/config/GameConfigManager.h"
#include "social/explore/PopupFriendExploreReward.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UIChestRewardInfo, MEMBERS(ChestIcon, ChestQuantity), Operation<&Self::OnClickedShowChest>());

void UIChestRewardInfo::LoadUI(const std::string& chestId) {
    chestId_ = chestId;
    const auto* chest = GameConfigManager::ConfigFriendExploreChestReward->GetConfigByChestId(chestId);
    Owner().SetActive(chest != nullptr);
    if (!chest) return;
    ChestIcon->SetPicture(SpriteResource::GetSprite(chest->iconName));
    ChestQuantity->SetText(std::to_string(chest->chestQuantity));
}

void UIChestRewardInfo::OnClickedShowChest() { OpenDialog<PopupFriendExploreReward>(chestId_); }

}  // namespace talvenor
