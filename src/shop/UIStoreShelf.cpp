#include "shop/UIStoreShelf.h"

#include "assets/SpriteResource.h"
#include "config/ConfigGear.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/MessageType.h"
#include "items/GameShareUtils.h"
#include "items/ItemDetail.h"
#include "items/ItemDetailsComp.h"
#include "items/ItemDialogParams.h"
#include "rules/GameFormula.h"
#include "rules/GameUtils.h"
#include "shop/CurrencyType.h"
#include "shop/GiftPack.h"
#include "shop/OwnedCurrency.h"
#include "shop/PriceTag.h"
#include "shop/StoreStock.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {
namespace {

/// A hero is sold as shards.
ItemDetailRef DetailOf(const StoreOffer& offer) {
    const auto* hero = offer.itemId.starts_with("hero_")
                           ? GameConfigManager::configHero->GetConfigRecordByCatalogId(offer.itemId)
                           : nullptr;
    return hero ? MakeItemDetail(hero->GetHeroShardId(),
                                 GameFormula::GetConvertShardByItemRarity(hero->GetHeroRarity()))
                : MakeItemDetail(offer.itemId, offer.quantity);
}

bool IsGear(const StoreOffer& offer) {
    return GameConfigManager::configGear->GetGearByCatalogId(offer.itemId);
}

bool IsWanted(const StoreOffer& offer) {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    return me && IsGear(offer) && !GameUtils::FindSuggestionHeroesWithGear(*me, offer.itemId).empty();
}

/// The dialog that tells about the thing and buys it.
void OpenDialogOf(const StoreOffer& offer) {
    UIManager& screens = UIManager::Instance();
    if (IsGear(offer))
        return screens.ShowDialog(
            UIDialogName::PopupGearInfo,
            PopupGearInfoParam{.type = PopupGearInfoParam::Type::Purchase, .offer = offer, .fromShop = true});
    if (offer.itemId == "ITEM_EMBLEM") {
        const auto emblems = std::make_shared<GiftPack>();
        constexpr int kRaces = 8;
        for (int i = 0; i < kRaces; ++i)
            emblems->AddItem("EMBLEM_" + ToUpper(ToString(GameShareUtils::GetRaceByIndex(i))), 1);
        return screens.ShowDialog(UIDialogName::PopupChoiceItem,
                                  PopupChoiceItemParam{.type = PopupChoiceItemParam::Type::Purchase,
                                                       .itemId = offer.itemId,
                                                       .quantity = 1,
                                                       .giftPack = emblems,
                                                       .offer = offer});
    }
    const ItemDetailRef detail = DetailOf(offer);
    if (!detail) return;
    screens.ShowDialog(UIDialogName::PopupItemInfo,
                       PopupItemInfoParam{.itemConsumableType = detail->itemConsumableType,
                                          .itemRewardType = detail->itemRewardType,
                                          .action = PopupItemInfoParam::Action::PURCHASE,
                                          .itemSprite = detail->sprite,
                                          .offer = offer});
}

}  // namespace

/// A thing in a store.
class StoreSlot : public Component {
public:
    Ref<ItemDetailsComp> item;
    Ref<Image> imgRace;
    Ref<SceneObject> saleOff, purchasedGO, Notify;
    Ref<Label> txt_sale_off;
    Ref<Button> btnTapPurchase;

    void LoadUI(const StoreOffer& offer, bool isBought) {
        offer_ = offer;
        item->SetupItem(DetailOf(offer));
        item->SetActiveItem(!isBought);
        imgRace->Owner().SetActive(offer.race != ERace::None);
        imgRace->SetPicture(SpriteResource::GetRaceSprite(offer.race));
        saleOff->SetActive(offer.saleOff > 0 && !isBought);
        txt_sale_off->SetText(Format("-{0:0.##}%", offer.saleOff * 100));
        purchasedGO->SetActive(isBought);
        Notify->SetActive(!isBought && IsWanted(offer));
        btnTapPurchase->Owner().SetActive(!isBought);
        Owner().Get<Button>()->SetInteractable(!isBought);
        PriceTag::Show(*btnTapPurchase, offer.currency, offer.price);
    }
    void OnItemClick() { OpenDialogOf(offer_); }

private:
    StoreOffer offer_;
};
DESCRIBE(StoreSlot, Member<&Self::item>(), Member<&Self::imgRace>(), Member<&Self::saleOff>(),
         Member<&Self::purchasedGO>(), Member<&Self::Notify>(), Member<&Self::txt_sale_off>(),
         Member<&Self::btnTapPurchase>(), Operation<&Self::OnItemClick>());
DESCRIBE(UIStoreShelf, Member<&Self::coins>(), Member<&Self::gems>(), Member<&Self::txt_refresh>(),
         Member<&Self::content>().Rows<StoreSlot>(), Member<&Self::txtEmpty>(), Member<&Self::btnRefresh, &Self::OnClickedRefresh>());

void UIStoreShelf::OnCreated() {
    for (std::string_view message :
         {MessageType::OnPurchasedItemDailyDealSuccess, MessageType::OnPurchasedItemBarrackSuccess,
          MessageType::OnPurchasedItemTournamentSuccess, MessageType::OnPurchasedItemChallengerSuccess,
          MessageType::OnPurchasedItemClanStoreSuccess, MessageType::OnPlayerMeChanged})
        Messages::Listen<&UIStoreShelf::RefreshSoon>(message, this);
}

void UIStoreShelf::Show(StoreType store) {
    store_ = store;
    lockRequest_.Unlock();
    Refresh();
}

void UIStoreShelf::RefreshSoon() {
    AfterUnscaled(0, this, [this] {
        if (IsActing()) Refresh();
    });
}

void UIStoreShelf::Refresh() {
    const StoreStock stock = StoreStock::Of(store_);
    coins->Owner().SetActive(false);  // it looks up its picture when it appears
    coins->code =
        stock.offers.empty() || store_ == StoreType::DAILY_DEAL ? Text("GO") : stock.offers.front().currency;
    coins->Owner().SetActive(true);
    Rows(content, stock.offers.size(),
         [&](int i, StoreSlot& slot) { slot.LoadUI(stock.offers[i], stock.IsBought(i)); });
    txtEmpty->SetActive(stock.offers.empty());
    // The server changes it at that moment, and its news may take a while.
    constexpr float kNewsTake = 2;
    txt_refresh->Init(
        {}, stock.until, [this] { AfterUnscaled(kNewsTake, this, [this] { RefreshSoon(); }); },
        "UI_REFRESH_IN");
    PriceTag::Show(*btnRefresh, "GE", stock.refreshPrice);
}

void UIStoreShelf::OnClickedRefresh() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me || lockRequest_.IsLocked()) return;
    const int price = StoreStock::Of(store_).refreshPrice;
    UIManager::Instance().ShowNoticeCurrency(
        Translate("UI_SPEND_GEMS_REFRESH"), CurrencyType::GEM, price, me->Currency.Gem,
        [self = Ref(this), price](MessageBox::DialogResult answer) {
            const ClientDataPlayer* payer = ClientDataPlayer::PlayerMe();
            if (!self || !payer || answer != MessageBox::DialogResult::Yes) return;
            if (payer->Currency.Gem < price)
                return UIManager::Instance().AddFloatingText(Translate("UI_NOT_ENOUGH_GEM"));
            self->RequestRefreshItem();
        });
}

void UIStoreShelf::RequestRefreshItem() {
    if (lockRequest_.IsLocked()) return;
    lockRequest_.Lock();
    StoreStock::Refresh(store_, [self = Ref(this)] {
        if (!self) return;
        self->lockRequest_.Unlock();
        self->RefreshSoon();
    });
}

}  // namespace talvenor
