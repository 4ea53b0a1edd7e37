#include "shop/StorePurchase.h"

#include "assets/audio/SfxManager.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "engine/core/Messages.h"
#include "engine/math/Numbers.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "foundation/MessageType.h"
#include "items/GameShareUtils.h"
#include "items/GiftPack.h"
#include "items/PopupReward.h"
#include "items/gear/HeroGearInfo.h"
#include "modes/dungeon/DungeonMode.h"
#include "net/api/Asking.h"
#include "net/messages/DungeonMessages.h"
#include "net/messages/StoreMessages.h"
#include "platform/GameAnalytic.h"
#include "rules/GameFormula.h"
#include "shop/ShopStores.h"
#include "shop/StoreStock.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

int Reduced(int price, float saleOff) {
    return saleOff > 0 ? RoundHalfEven((1 - saleOff) * static_cast<float>(price)) : price;
}

StoreOffer Made(StoreType store, int idx, const Text& itemId, int quantity, int price, const char* currency) {
    StoreOffer offer;
    offer.store = store, offer.idx = idx, offer.itemId = itemId;
    offer.quantity = quantity, offer.price = price, offer.currency = currency;
    return offer;
}

/// These two stores tell of a hero whom they sell as shards.
void ShowAsShards(GiftPack& bought) {
    for (size_t i = 0; i < bought.Items.size(); ++i)
        if (const auto* hero =
                bought.Items[i].starts_with("hero_")
                    ? GameConfigManager::configHero->GetConfigRecordByCatalogId(bought.Items[i])
                    : nullptr) {
            bought.Items[i] = hero->GetHeroShardId();
            bought.ItemQuantities[i] = GameFormula::GetConvertShardByItemRarity(hero->GetHeroRarity());
        }
}

}  // namespace

StoreOffer::StoreOffer(const PFShopDailyDealData& deal, int place)
    : StoreOffer(Made(StoreType::DAILY_DEAL, place, deal.itemId, deal.quantity,
                      Reduced(deal.goldCost > 0 ? deal.goldCost : deal.gemCost, deal.saleOff),
                      deal.goldCost > 0 ? "GO" : "GE")) {
    saleOff = deal.saleOff;
}
StoreOffer::StoreOffer(const PFShopBarrackData& deal, int place)
    : StoreOffer(Made(StoreType::BARRACK, place, deal.itemId, deal.quantity, deal.heroCoinRequired, "HC")) {}
StoreOffer::StoreOffer(const PFShopTournamentData& deal, int place)
    : StoreOffer(
          Made(StoreType::TOURNAMENT, place, deal.itemId, deal.quantity, deal.gladiatorCoinRequired, "GC")) {}
StoreOffer::StoreOffer(const PFShopChallengerData& deal, int place)
    : StoreOffer(
          Made(StoreType::CHALLENGER, place, deal.itemId, deal.quantity, deal.challengerCoinRequired, "CC")) {
    saleOff = deal.saleOff;
}
StoreOffer::StoreOffer(const PFShopClanData& deal, int place)
    : StoreOffer(Made(StoreType::CLAN, place, deal.itemId, deal.quantity,
                      Reduced(deal.clanCoinRequired, deal.saleOff), "GP")) {
    saleOff = deal.saleOff;
    if (deal.gearRaceBonus) race = GameShareUtils::GetRaceByIndex(deal.gearRaceBonus->raceBonus);
}
StoreOffer::StoreOffer(const PFShopDungeonNode& deal, int place)
    : StoreOffer(Made(StoreType::DUNGEON, place, deal.itemId, deal.quantity,
                      Reduced(deal.gemCost, deal.saleOff), "GE")) {
    saleOff = deal.saleOff;
}

bool StoreOffer::CanPay() const { return Me().Currency.Of(currency) >= price; }

bool StoreOffer::IsStillThere() const {
    const std::vector<StoreOffer> offers = StoreStock::Of(store).offers;
    if (offers.empty()) return true;  // such as the dungeon's, which stays as it is
    const auto place = static_cast<size_t>(idx);
    return place < offers.size() && offers[place].itemId == itemId && offers[place].quantity == quantity &&
           offers[place].price == price;
}

template <class Question>
void StoreOffer::Send(UIDialog& dialog, Asking& ask, std::string_view message) const {
    Question question;
    question.idx = idx;
    const auto close = [&dialog, visit = dialog.Visit()] {
        if (visit) dialog.CloseDialog();
    };
    ask.Send(
        question,
        [offer = *this, message, close](typename Question::Answer& answer) {
            Messages::Send(message, offer.idx);
            if (answer.giftPack &&
                (offer.store == StoreType::BARRACK || offer.store == StoreType::TOURNAMENT))
                ShowAsShards(*answer.giftPack);
            const std::string store = ToLower(ToString(offer.store)), item = ToLower(offer.itemId);
            GameAnalytic::StoreItemPurchased(store, item, offer.price);
            if (offer.currency == "GE") GameAnalytic::SpendVirtualCurrency(item, offer.price, store);
            OpenDialog<PopupReward>({.rewards = answer.giftPack});
            close();
        },
        [offer = *this, close] {
            if (!offer.IsStillThere()) close();
        });
}

void StoreOffer::Buy(UIDialog& dialog, Asking& ask) const {
    if (ask.IsAwaited()) return;
    if (!CanPay()) return Tell("UI_INSUFFICIENT_RESOURCE");
    SfxManager::Play2D("SFX_Menu_BtnPurchase_Tap");
    if (!IsStillThere()) {
        Tell("UI_STORE_HAS_CHANGED");
        return dialog.CloseDialog();
    }
    using Message = MessageType;
    switch (store) {
        case StoreType::DAILY_DEAL:
            return Send<BuyShopDailyDealRequest>(dialog, ask, Message::OnPurchasedItemDailyDealSuccess);
        case StoreType::BARRACK:
            return Send<BuyShopBarrackRequest>(dialog, ask, Message::OnPurchasedItemBarrackSuccess);
        case StoreType::TOURNAMENT:
            return Send<BuyShopTournamentRequest>(dialog, ask, Message::OnPurchasedItemTournamentSuccess);
        case StoreType::CHALLENGER:
            return Send<BuyShopChallengerRequest>(dialog, ask, Message::OnPurchasedItemChallengerSuccess);
        case StoreType::CLAN:
            return Send<BuyShopClanRequest>(dialog, ask, Message::OnPurchasedItemClanStoreSuccess);
        case StoreType::DUNGEON:
            return Send<DungeonBuyItemRequest>(dialog, ask, Message::OnPurchasedItemDungeonStoreSuccess);
        case StoreType::NONE:
            return;
    }
}

}  // namespace talvenor
