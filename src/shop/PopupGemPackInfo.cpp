#include "shop/PopupGemPackInfo.h"

#include <utility>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "items/ItemDetailsComp.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigGemShop.h"
#include "model/config/GameConfigManager.h"
#include "model/events/GameEventType.h"
#include "model/items/GiftPack.h"
#include "platform/Products.h"
#include "ui/widgets/ButtonExtension.h"

namespace talvenor {

DESCRIBE(PopupGemPackInfo, Extends<UIDialog>(), MEMBERS(imgPack, itemGrid, pnlClanGift),
         Member<&Self::itemClanGift>().In("pnlClanGift"),
         Member<&Self::btnConfirm, &Self::OnButtonConfirmClick>());

void PopupGemPackInfo::Shown() {
    if (useMockupData)
        param_ = {.gemInfo = GameConfigManager::ConfigGemShop->Records().front(), .isX2Bonus = true};
    imgPack->SetPicture(SpriteResource::GetSprite(param_.gemInfo->icon));
    GiftPack gems, bonus;
    gems.IncGem(param_.gemInfo->gemReward);
    gems.IncVipExp(param_.gemInfo->vipExp);
    if (param_.isX2Bonus) bonus.IncGem(param_.gemInfo->gemReward);
    itemGrid->SetGiftPack(gems);
    itemGrid->AddRewards(bonus, true);
    ButtonExtension::SetText(*btnConfirm, Products::PriceOf(param_.gemInfo->productId));
    ShowClanGift();
}

void PopupGemPackInfo::ShowClanGift() {
    const auto* gift = Me().IsJoinedClan() && ConfigEvent::IsEventActive(GameEventType::Clan_Gift)
                           ? GameConfigManager::ConfigClanGift->GetConfigByPack(param_.gemInfo->id)
                           : nullptr;
    pnlClanGift->SetActive(gift);
    if (gift)
        itemClanGift->SetUpCustom(SpriteResource::GetSprite(gift->icon), gift->candidate, gift->tooltip);
}

void PopupGemPackInfo::OnButtonConfirmClick() {
    const auto buy = std::exchange(param_.OnBuyAction, {});
    CloseDialog();
    if (buy) buy(param_.gemInfo->productId);
}

}  // namespace talvenor
