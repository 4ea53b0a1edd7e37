#include "shop/PopupCastleItemInfo.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "items/ItemDetailsComp.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/Castle.h"
#include "model/net/messages/CastleLordMessages.h"
#include "model/rules/GameUtils.h"
#include "net/accounts/GlobalTimer.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(PopupCastleItemInfo, Extends<UIDialog>(), MEMBERS(pnlItem, txtItemName, txtItemDesc, txtQuantity),
         Member<&Self::btnGem, &Self::OnClickedBuyUsingGem>(),
         Member<&Self::btnFame, &Self::OnClickedBuyUsingFame>());

void PopupCastleItemInfo::Shown() {
    if (useMockupData)
        param_ = Param{
            .item = std::make_shared<CastleStoreItem>(CastleStoreItem{"GRAND_SCROLL", 1, 1500, 300, false})};
    GlobalTimer::OnChangedDay().AddWhileShown<&PopupCastleItemInfo::CloseDialog>(this);  // the store changes
    const CastleStoreItem& item = *param_.item;
    pnlItem->SetupItem(MakeItemDetail(item.itemId, item.amount));
    ShowTexts();
    txtQuantity->SetText(std::to_string(item.amount));
    btnGem->Owner().SetActive(item.gem > 0);
    PriceTag::Show(*btnGem, "GE", item.gem, true);
    btnFame->Owner().SetActive(item.famePoint > 0);
    PriceTag::Show(*btnFame, "CurrentFamePoint", item.famePoint, true);
}

void PopupCastleItemInfo::ShowTexts() {
    const Text& id = param_.item->itemId;
    const ItemConsumableType consumable = GameUtils::GetItemConsumableTypeById(id);
    if (const auto* hero = GameConfigManager::configHero->FindByShardId(id)) {
        txtItemName->SetText(Translate("UI_HERO_SHARD"));
        txtItemDesc->SetText(GameUtils::GetDescriptionItemReward(ItemRewardType::HERO, hero->catalogId));
    } else if (consumable != ItemConsumableType::NONE) {
        txtItemName->SetText(GameUtils::GetNameItemConsumable(consumable));
        txtItemDesc->SetText(GameUtils::GetDescriptionItemConsumable(consumable));
    } else {
        const ItemRewardType type = GameUtils::GetItemRewardTypeById(id);
        txtItemName->SetText(GameUtils::GetNameItemReward(type, id));
        txtItemDesc->SetText(GameUtils::GetDescriptionItemReward(type, id));
    }
}

void PopupCastleItemInfo::Buy(bool useGem) {
    const CastleStoreItem& item = *param_.item;
    const bool canPay =
        useGem ? Me().Currency.Gem >= item.gem : Me().Statistic.CurrentFamePoint >= item.famePoint;
    if (!canPay) return ShowFloatingText(useGem ? "UI_NOT_ENOUGH_GEM" : "UI_NOT_ENOUGH_FAME_POINT");
    claim_.Send(CastleLordBuyItemRequest{.itemId = item.itemId, .useGem = useGem, .idxItem = param_.idxItem},
                [this] {
                    CloseDialog();
                    if (param_.callbackOnBuy) param_.callbackOnBuy();
                });
}

}  // namespace talvenor
