#include "shop/StorePurchase.h"

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/text/Strings.h"
#include "engine/ui/Label.h"
#include "items/Claim.h"
#include "items/PendingReward.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/DungeonMessages.h"
#include "model/net/messages/StoreMessages.h"
#include "model/rules/GameFormula.h"
#include "net/api/RequestSender.h"
#include "platform/GameAnalytic.h"
#include "shop/ShopSignals.h"
#include "shop/StoreStock.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/OwnedCurrency.h"

namespace talvenor {
namespace {

/// Replaces heroes by their shards, because the barrack and tournament stores sell shards, but send the
/// hero's id.
void ReplaceHeroesByShards(GiftPack& bought) {
    for (size_t i = 0; i < bought.Items.size(); ++i)
        if (const auto* hero =
                bought.Items[i].starts_with("hero_")
                    ? GameConfigManager::configHero->GetConfigRecordByCatalogId(bought.Items[i])
                    : nullptr) {
            bought.Items[i] = hero->GetHeroShardId();
            bought.ItemQuantities[i] = GameFormula::GetConvertShardByItemRarity(hero->GetHeroRarity());
        }
}

bool CanPay(const StoreOffer& offer) { return Me().Currency.Of(offer.currency) >= offer.price; }

}  // namespace

void StorePurchase::ShowPrice(Label& label, const StoreOffer& offer) {
    label.SetIcon(OwnedCurrency::IconOf(offer.currency));
    label.SetText(offer.store == StoreType::DAILY_DEAL ? GameUtils::MinimizePrice(offer.price)
                                                       : std::to_string(offer.price));
    label.SetColor(GameUtils::GetTextColorByPosibility(CanPay(offer)));
}

bool StorePurchase::IsStillThere(const StoreOffer& offer) {
    const std::vector<StoreOffer> offers = StoreStock::Of(offer.store).offers;
    if (offers.empty()) return true;  // such as the dungeon's store, which never changes
    const auto place = static_cast<size_t>(offer.idx);
    return place < offers.size() && offers[place].itemId == offer.itemId &&
           offers[place].quantity == offer.quantity && offers[place].price == offer.price;
}

template <class Question>
static void Send(const StoreOffer& offer, UIDialog& dialog, RequestSender& ask, Signal<int> purchased) {
    Question question;
    question.idx = offer.idx;
    const auto close = [&dialog, visit = dialog.Visit()] {
        if (visit) dialog.CloseDialog();
    };
    const auto end = PendingReward::Begin();
    ask.Ask(
        question, [end](auto&) { end(); },
        [offer, purchased, close](typename Question::Answer& answer) {
            Messages::Send(purchased, offer.idx);
            if (answer.giftPack &&
                (offer.store == StoreType::BARRACK || offer.store == StoreType::TOURNAMENT))
                ReplaceHeroesByShards(*answer.giftPack);
            const std::string store = ToLower(ToString(offer.store));
            const std::string item = offer.itemId == "ITEM_EMBLEM" ? "ITEM_EMBLEM" : ToLower(offer.itemId);
            GameAnalytic::StoreItemPurchased(store, item, offer.price);
            if (offer.currency == "GE") GameAnalytic::SpendVirtualCurrency(item, offer.price, store);
            Claim::ShowReward({.rewards = answer.giftPack});
            close();
        },
        [offer, close] {
            if (!StorePurchase::IsStillThere(offer)) close();
        },
        end);
}

void StorePurchase::Buy(const StoreOffer& offer, UIDialog& dialog, RequestSender& ask) {
    if (ask.IsAwaited()) return;
    if (!CanPay(offer)) return ShowFloatingText("UI_INSUFFICIENT_RESOURCE");
    SfxManager::Play2D("SFX_Menu_BtnPurchase_Tap");
    if (!IsStillThere(offer)) {
        ShowFloatingText("UI_STORE_HAS_CHANGED");
        return dialog.CloseDialog();
    }
    namespace Message = MessageType;
    switch (offer.store) {
        case StoreType::DAILY_DEAL:
            return Send<BuyShopDailyDealRequest>(offer, dialog, ask,
                                                 Message::OnPurchasedItemDailyDealSuccess);
        case StoreType::BARRACK:
            return Send<BuyShopBarrackRequest>(offer, dialog, ask, Message::OnPurchasedItemBarrackSuccess);
        case StoreType::TOURNAMENT:
            return Send<BuyShopTournamentRequest>(offer, dialog, ask,
                                                  Message::OnPurchasedItemTournamentSuccess);
        case StoreType::CHALLENGER:
            return Send<BuyShopChallengerRequest>(offer, dialog, ask,
                                                  Message::OnPurchasedItemChallengerSuccess);
        case StoreType::CLAN:
            return Send<BuyShopClanRequest>(offer, dialog, ask, Message::OnPurchasedItemClanStoreSuccess);
        case StoreType::DUNGEON:
            return Send<DungeonBuyItemRequest>(offer, dialog, ask,
                                               Message::OnPurchasedItemDungeonStoreSuccess);
        case StoreType::NONE:
            return;
    }
}

}  // namespace talvenor
