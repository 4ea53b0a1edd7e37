#include "items/PopupItemInfo.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "heroes/summon/PopupChoiceCard.h"
#include "items/Claim.h"
#include "items/ItemSignals.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/ERace.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/Consumables.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/ItemMessages.h"
#include "model/rules/GameFormula.h"
#include "platform/GameAnalytic.h"
#include "shop/StorePurchase.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/OwnedCurrency.h"

namespace talvenor {

DESCRIBE(PopupItemInfo, Extends<UIDialog>(),
         MEMBERS(imgItem), Member<&Self::imgHeroFrame>().In("imgItem"),
         MEMBERS(txtItemName, txtItemType, txtItemDesc, txtQuantity, txtOwned, amount_select),
         Operation<&Self::OnClickedLess>().Button().In("amount_select"),
         Member<&Self::txtAmountSelect>().In("amount_select"),
         Operation<&Self::OnClickedMore>().Button().In("amount_select"), MEMBERS(txtGain, pnlPrice),
         Member<&Self::txtPrice>().In("pnlPrice"), Member<&Self::mainBtn, &Self::OnClickedAction>(),
         Member<&Self::txtButton>().In("mainBtn"));

using Action = PopupItemInfoParam::Action;
using Consumable = ItemConsumableType;

bool PopupItemInfo::IsSoulstone() const { return talvenor::IsSoulstone(param_.itemConsumableType); }
int PopupItemInfo::GetAmountOwned() const {
    const int owned = std::clamp(param_.amountOwned, 0, 99'999);
    return IsSoulstone() ? owned / kSoulstonesOfAHero : owned;
}

void PopupItemInfo::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    if (useMockupData)
        param_ = {.itemConsumableType = Consumable::GOLD_2_HOURS,
                  .action = Action::USE,
                  .amountOwned = 3,
                  .itemSprite = SpriteResource::GetItemConsumable(Consumable::GOLD_2_HOURS)};
    amountUse_ = GetAmountOwned();
    if (param_.action == Action::PURCHASE && !useMockupData)
        GameAnalytic::StoreItemViewed(ToLower(ToString(param_.offer.store)),
                                      ToLower(ToString(param_.itemConsumableType)), param_.offer.price);
    ShowTexts();
    const bool isUse = param_.action == Action::USE, isPurchase = param_.action == Action::PURCHASE;
    // Choice cards are used one at a time, because the player makes a choice for each card.
    const bool isSingle = param_.itemConsumableType >= Consumable::HERO_CHOICE_EPIC_CARD;
    mainBtn->Owner().SetActive(isUse || isPurchase);
    mainBtn->SetInteractable(!isUse || GetAmountOwned() > 0);
    txtButton->SetText(Translate(isPurchase ? "UI_BUY" : IsSoulstone() ? "UI_COMBINE" : "UI_USE"));
    amount_select->SetActive(isUse && !isSingle);
    pnlPrice->SetActive(isPurchase);
    if (isPurchase) StorePurchase::ShowPrice(*txtPrice, param_.offer);
    ShowAmount();
}
/// Returns how many shards of a hero the player has, such as "45/150". The second number is how many unlock
/// the hero or raise its rank.
static std::string ShardsOf(const ConfigHeroRecord& hero) {
    const MyInventory& items = Me().Inventory;
    const std::string count = std::to_string(items.CountOf(hero.GetHeroShardId()));
    const ItemRef own = items.FirstOfItemId(hero.catalogId);
    if (!own)
        return count + "/" + std::to_string(GameFormula::GetConvertShardByItemRarity(hero.GetHeroRarity()));
    const int tier = HeroHelper::TierOf(*own), division = PFHero::GetDivision(*own);
    if (GameShareUtils::IsMaxAscend(tier, division)) return count;
    return count + "/" + std::to_string(GameFormula::GetRequireShardAscendByTier(tier, division));
}

static int CountOwned(const Text& id) {
    return GameShareUtils::IsItemCurrency(id) ? Me().Currency.Of(id) : Me().Inventory.CountOf(id);
}

void PopupItemInfo::ShowTexts() {
    imgItem->SetPicture(param_.itemSprite);
    const Text& id = param_.action == Action::PURCHASE ? param_.offer.itemId : param_.directItemId;
    const Consumable type = param_.itemConsumableType;
    const bool isHero = id.starts_with("hero_");
    const bool isWholeHero = isHero && param_.itemRewardType != ItemRewardType::HERO;  // HERO means shards
    const ItemRewardType reward = isHero ? ItemRewardType::HERO : param_.itemRewardType;
    const auto* hero = isHero ? GameConfigManager::configHero->GetConfigRecordByCatalogId(id) : nullptr;
    imgHeroFrame->Owner().SetActive(hero);
    if (hero) imgHeroFrame->SetPicture(SpriteResource::GetFrameRarity(hero->GetHeroRarity()));
    if (type != Consumable::NONE) {
        txtItemName->SetText(GameUtils::GetNameItemConsumable(type));
        txtItemType->SetText(GameUtils::GetTypeItemConsumable(type));
        txtItemDesc->SetText(GameUtils::GetDescriptionItemConsumable(type));
    } else {
        txtItemName->SetText(GameUtils::GetNameItemReward(reward, id));
        txtItemType->SetText(isWholeHero ? Translate("UI_HERO") : GameUtils::GetTypeItemReward(reward, id));
        const bool isMissing = isWholeHero && !Me().Inventory.FirstOfItemId(id);
        txtItemDesc->SetText(
            isWholeHero ? Translate("UI_HERO_DESC") + (isMissing ? "\n" + Translate("UI_HERO_NOT_OWN") : "")
                        : Format(GameUtils::GetDescriptionItemReward(reward, id),
                                 Translate("ChessName/UI_RACE_" + ToUpper(ToString(param_.sigilRace)))));
    }
    const bool isPurchase = param_.action == Action::PURCHASE;
    txtQuantity->Owner().SetActive(param_.amountOwned > (isPurchase ? 1 : 0));
    txtQuantity->SetText(GameUtils::MinimizeValue(param_.amountOwned));
    txtOwned->Owner().SetActive(hero || isPurchase);
    txtOwned->SetText(hero ? ShardsOf(*hero) : GameUtils::MinimizeValue(CountOwned(id)));
    txtOwned->SetIcon(hero ? SpriteResource::GetSprite("icon_shard_heroes") : nullptr);
}

void PopupItemInfo::ShowAmount() {
    txtAmountSelect->SetText(std::to_string(amountUse_) + "/" + std::to_string(GetAmountOwned()));
    const Consumable type = param_.itemConsumableType;
    const int gain = param_.action != Action::USE ? 0
                     : IsSoulstone()              ? amountUse_
                                                  : GainOf(type, amountUse_, Me().Statistic.Stage);
    const bool hasGain = gain > 0 || (IsSoulstone() && param_.action == Action::USE);
    txtGain->Owner().SetActive(hasGain);
    if (!hasGain) return;
    txtGain->SetText("+" + GameUtils::MinimizeValue(gain));
    txtGain->SetIcon(IsSoulstone() ? SpriteResource::GetSprite("icon_heroes")
                                   : OwnedCurrency::IconOf(CurrencyOf(type)));
}

void PopupItemInfo::OnClickedSelectAmount(int step) {
    amountUse_ = std::clamp(amountUse_ + step, std::min(GetAmountOwned(), 1), GetAmountOwned());
    ShowAmount();
}

void PopupItemInfo::OnClickedAction() {
    if (param_.action == Action::PURCHASE) return StorePurchase::Buy(param_.offer, *this, ask_);
    if (param_.action == Action::USE) Use();
}

/// Shows the rewards. Heroes from cards and soulstones come as shards if the player already had them.
static void ShowGains(const std::shared_ptr<GiftPack>& gains) {
    if (!gains || gains->IsEmpty()) return;
    auto rewards = std::make_shared<GiftPack>(*gains), had = std::make_shared<GiftPack>();
    rewards->Items = kEmpty, rewards->ItemQuantities = kEmpty;
    for (int i = 0; i < gains->Items.Count(); ++i)
        (gains->Items[i].starts_with("shard_") ? had : rewards)
            ->AddItem(gains->Items[i], gains->ItemQuantities[i]);
    Claim::ShowReward({.rewards = rewards, .convertedDuplicated = had});
}

void PopupItemInfo::Use() {
    if (ask_.IsAwaited()) return;
    SfxManager::Play2D("SFX_Menu_BtnCollect_Tap");
    const Consumable type = param_.itemConsumableType;
    if (type == Consumable::HERO_CHOICE_EPIC_CARD || type == Consumable::HERO_CHOICE_LEGENDARY_CARD) {
        OpenDialog<PopupChoiceCard>(
            {type == Consumable::HERO_CHOICE_EPIC_CARD ? ItemRarity::Epic : ItemRarity::Legendary});
        return CloseDialog();
    }
    const auto end = PendingReward::Begin();
    ask_.Ask(
        UseItemConsumableRequest{.itemType = type, .quantity = amountUse_},
        [end](UseItemConsumableResponse& answer) {
            end();
            ShowGains(answer.giftPack);
        },
        [this, visit = Visit(), type, owned = param_.amountOwned,
         used = IsSoulstone() ? amountUse_ * kSoulstonesOfAHero
                              : amountUse_](UseItemConsumableResponse& answer) {
            GameAnalytic::ResourceChange(ToLower(ToString(type)), owned - used, owned);
            GameAnalytic::EarnVirtualCurrency(answer.giftPack, "use_item_consumable");
            if (visit) CloseDialog();
            Messages::Send(MessageType::OnUsedItemConsumable);
        },
        [] {}, end);
}

}  // namespace talvenor
