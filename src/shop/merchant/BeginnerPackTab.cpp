#include "shop/merchant/BeginnerPackTab.h"

#include <algorithm>
#include <cstdlib>

#include "data/Me.h"
#include "data/PFCatalog.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"
#include "model/config/ConfigCustomOffer.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigLimitOfferProduct.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/events/EventModel.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopOffers.h"
#include "model/shop/ShopPacks.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/GameAnalytic.h"
#include "platform/Products.h"
#include "platform/UICachedDataManager.h"
#include "shop/CustomOfferCard.h"
#include "shop/PopupReviewPurchase.h"
#include "shop/Purchase.h"
#include "shop/PurchaseReports.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"

namespace talvenor {

DESCRIBE(BeginnerPackTab, Extends<OfferSection>(), MEMBERS(type));

namespace {

using Shop = MerchantShopType;
using Packs = ConfigBeginnerAndAdvancePack;
using Tables = GameConfigManager;

bool IsEventOfferActive(const ClientDataPlayer& me) {
    return me.Data.KeyEvent->EventOffer && me.Data.KeyEvent->EventOffer->IsActive();
}

/// Returns what the section for newcomers shows: first the beginner's packs, later the advanced ones.
Shop Shown(Shop type, const ClientDataPlayer& me) {
    return type == Shop::BEGINNER_PACK && !me.Data.HasBuyableBeginnerPack() ? Shop::ADVANCE_PACK : type;
}

/// Returns when the packs for newcomers end. This is at midnight, whatever the hour when the player began.
DateTime EndForNewcomers(Shop shown, const ClientDataPlayer& me) {
    return me.Data.KeyReward.CreatePlayerAt.Date().AddDays(shown == Shop::BEGINNER_PACK ? 14 : 28);
}

struct Family {
    std::shared_ptr<ShopBeginnerPack> bought;
    const Packs::Packs* packs;
    const char* title;
};
Family FamilyOf(Shop type, const ClientDataPlayer& me) {
    const KeyShop& shop = me.Data.KeyShop;
    switch (type) {
        case Shop::BEGINNER_PACK:
            return {shop.beginnerPack, &Packs::BEGINERS(), "UI_BEGINNER_OFFER"};
        case Shop::ADVANCE_PACK:
            return {shop.advancePack, &Packs::ADVANCES(), "UI_ADVANCE_OFFER"};
        case Shop::DAILY_OFFER:
            return {shop.dailyOffer,
                    IsEventOfferActive(me) ? &Packs::EVENT_DAILY_OFFERS() : &Packs::DAILY_OFFERS(),
                    "UI_DAILY_OFFER"};
        case Shop::WEEKLY_OFFER:
            return {shop.weeklyOffer, &Packs::WEEKLY_OFFERS(), "UI_WEEKLY_OFFER"};
        case Shop::MONTHLY_OFFER:
            return {shop.monthlyOffer, &Packs::MONTHLY_OFFERS(), "UI_MONTHLY_OFFER"};
        default:
            return {shop.eventOffer, &Packs::EVENT_OFFERS(), "UI_EVENT_OFFER"};
    }
}

/// Returns the pack that replaces one that is sold out, or null if all its successors were bought, too.
const ConfigBeginnerAndAdvancePackRecord* FindSuccessor(const ConfigBeginnerAndAdvancePackRecord& pack,
                                                        const Family& family) {
    for (std::string_view id : Split(pack.nextPackId, ';')) {
        const int next = std::atoi(std::string(id).c_str());
        if (next && !family.bought->boughtProduct.Contains(next)) return family.packs->Get(next);
    }
    return nullptr;
}

bool HasBundleEvent(const ClientDataPlayer& me) {
    const auto& event = me.Data.KeyEvent->customBundle;
    return event && !event->eventOffers.empty() &&
           ConfigEvent::IsEventPlayerActive(GameEventType::Custom_Bundle, me.Statistic.Stage);
}

/// Returns true if the player can still take the event's first bundle, which costs nothing.
bool HasFreeBundle(const ClientDataPlayer& me) {
    const auto free = HasBundleEvent(me) ? me.Data.KeyEvent->customBundle->eventOffers.Get(1) : nullptr;
    return free && free->numAvailable > 0;
}

/// Returns true if a pack is on sale now. A pack with an event's item is on sale while that event runs, and
/// any other pack during a festival.
bool IsInSeason(const ConfigBeginnerAndAdvancePackRecord& pack, const ClientDataPlayer& me) {
    for (const EventModel* event : me.Data.KeyEvent->All())
        if (!event->Item().empty() && pack.idOfItems == event->Item()) return event->IsActivating();
    return IsEventOfferActive(me);
}
bool IsForSale(const ConfigBeginnerAndAdvancePackRecord& pack, Shop shop, const ClientDataPlayer& me) {
    return BeginnerPackTab::IsPassRequirements(pack.requirement, me) &&
           (shop != Shop::EVENT_OFFER || IsInSeason(pack, me));
}

int CustomType(Shop type) { return static_cast<int>(type) - static_cast<int>(Shop::DAILY_OFFER); }

const ConfigCustomOffer& CustomTable(Shop type) {
    switch (type) {
        case Shop::DAILY_OFFER:
            return *Tables::ConfigCustomOfferDaily;
        case Shop::WEEKLY_OFFER:
            return *Tables::ConfigCustomOfferWeekly;
        case Shop::MONTHLY_OFFER:
            return *Tables::ConfigCustomOfferMonthly;
        default:
            return *Tables::ConfigCustomOfferEvent;
    }
}
const ConfigCustomItemBundle& Candidates(Shop type) {
    return type == Shop::WEEKLY_OFFER    ? *Tables::ConfigCustomItemBundleWeekly
           : type == Shop::MONTHLY_OFFER ? *Tables::ConfigCustomItemBundleMonthly
                                         : *Tables::ConfigCustomItemBundleEvent;
}

void ReportChoice(Shop type, int pack, const List<CustomItemReward>& chosen) {
    List<Text> items = kEmpty;
    for (const CustomItemReward& item : chosen) items.push_back(item.itemId);
    if (type == Shop::WEEKLY_OFFER) GameAnalytic::CustomizeWeeklyPack(pack, items);
    if (type == Shop::MONTHLY_OFFER) GameAnalytic::CustomizeMonthlyPack(pack, items);
    if (type == Shop::EVENT_OFFER) GameAnalytic::CustomizeEventPack(pack, items);
}

}  // namespace

bool BeginnerPackTab::IsPassRequirements(std::string_view requirement, const ClientDataPlayer& me) {
    constexpr int kPaid = 15;
    constexpr std::string_view kChapter = "CHAPTER;";
    if (requirement.empty() || requirement == "F2P") return true;
    if (requirement == "PAID") return me.Statistic.SpendMoney > kPaid;
    if (!requirement.starts_with(kChapter)) return false;
    return me.Statistic.Stage / 100 > std::atoi(std::string(requirement.substr(kChapter.size())).c_str());
}

bool BeginnerPackTab::HasEventOffer(const ClientDataPlayer& me, std::string_view item) {
    return std::ranges::any_of(Packs::EVENT_OFFERS(), [&](const auto& entry) {
        const auto& pack = *entry.second;
        return (item.empty() || pack.idOfItems == item) && IsForSale(pack, Shop::EVENT_OFFER, me);
    });
}

bool BeginnerPackTab::HasSpecialOffers(const ClientDataPlayer& me) {
    return me.Statistic.SpendMoney > UICachedDataManager::SpecialOffersSpendUnlock() ||
           me.PlayedDays >= UICachedDataManager::SpecialOffersDayUnlock();
}

bool BeginnerPackTab::IsOffered(const ClientDataPlayer& me) const {
    switch (type) {
        case Shop::BEGINNER_PACK:
        case Shop::ADVANCE_PACK:
            return (me.Data.HasBuyableBeginnerPack() ||
                    me.Data.HasBuyableAdvancePack(me.Statistic.SpendMoney)) &&
                   UtcTime::Now() < EndForNewcomers(Shown(type, me), me);
        case Shop::EVENT_OFFER:
            return HasEventOffer(me) || HasBundleEvent(me);
        default:
            return HasSpecialOffers(me);
    }
}

bool BeginnerPackTab::HasNotice(const ClientDataPlayer& me) const {
    switch (type) {
        case Shop::DAILY_OFFER:
            return me.Data.HasFreeDailyOffer();
        case Shop::WEEKLY_OFFER:
            return me.Data.HasFreeWeeklyOffer();
        case Shop::MONTHLY_OFFER:
            return me.Data.HasFreeMonthlyOffer();
        case Shop::EVENT_OFFER:
            return (IsEventOfferActive(me) && !me.Data.KeyEvent->EventOffer->seem) || HasFreeBundle(me);
        default:
            return false;
    }
}

void BeginnerPackTab::Draw(const ClientDataPlayer& me) {
    const Shop shown = Shown(type, me);
    const Family family = FamilyOf(shown, me);
    TextTitle->SetText(Translate(family.title));
    const bool isRenewed = shown >= Shop::DAILY_OFFER;
    DateTime end = isRenewed && family.bought ? family.bought->expiredAt : EndForNewcomers(shown, me);
    if (shown == Shop::EVENT_OFFER && HasBundleEvent(me))
        end = ConfigEvent::GetEvent(GameEventType::Custom_Bundle)->dtExpiredAt;
    ShowEnd(end, isRenewed && shown != Shop::EVENT_OFFER ? "UI_REFRESH_IN" : "UI_EXPIRE_IN");

    std::vector<OfferCard::Offer> cards;
    if (family.bought)
        for (const auto& [id, pack] : *family.packs) {
            if (!IsForSale(*pack, shown, me)) continue;
            if (!pack->catalogId.empty() && !PFCatalog::IsContainItem(pack->catalogId)) {
                LogError("Catalog {} is not exist", pack->catalogId);
                continue;
            }
            const int bought = family.bought->GetBoughtCount(id);
            const bool repeats = shown == Shop::DAILY_OFFER || shown == Shop::WEEKLY_OFFER;
            const auto* next =
                repeats && bought >= pack->maxBuyCount ? FindSuccessor(*pack, family) : nullptr;
            cards.push_back(next ? CardOf(*next, 0, true) : CardOf(*pack, bought, false));
        }
    AddCustomOffers(me, cards);
    ShowCards(cards);
    const auto& custom = me.Data.KeyShop.shopCustomOffer;
    const bool refreshes = shown == Shop::DAILY_OFFER && custom && me.IsUnlockCustomOffer() &&
                           std::ranges::any_of(custom->dailyOffers, [](const auto& entry) {
                               const auto* record =
                                   CustomTable(Shop::DAILY_OFFER).GetRecordByIndex(entry.first);
                               return record && !record->defaultItem && entry.second->numAvailable > 0;
                           });
    ShowMore(refreshes ? Translate("UI_OTHER_CHOICES") : "");
    ButtonExtension::SetImageMaterial(*btnMore, refreshes && custom->countRefreshDailyOffer > 0);
}

void BeginnerPackTab::Seen(const ClientDataPlayer& me) {
    if (type == Shop::EVENT_OFFER && IsEventOfferActive(me) && !me.Data.KeyEvent->EventOffer->seem)
        ServerAPINetwork::Tell(
            SaveCachesStatsRequest{.type = SaveCachesStatsRequest::SEE_EVENT_OFFER, .value = 1});
}

void BeginnerPackTab::SendMessageSaveLimitOfferDestiny(const Text& product, MerchantShopType shop, int pack) {
    if (const auto* offer = Tables::ConfigLimitOfferProduct->GetConfigRecordByProductId(product))
        ServerAPINetwork::Instance().SendMessage(SaveLimitOfferDestinyRequest{
            .productId = offer->id, .merchantType = static_cast<int>(shop), .merchantItemId = pack});
}

/// Returns the web address of the picture in a catalog item, or an empty text if it has none.
static std::string PictureUrlOf(const Text& catalogId) {
    const CatalogItem* item = PFCatalog::FindCatalogItem(catalogId);
    const std::string_view url = item ? std::string_view(item->ItemImageUrl) : "";
    return std::string(url.starts_with("http") ? url : "");  // other texts are names of pictures
}

OfferCard::Offer BeginnerPackTab::CardOf(const Pack& pack, int bought, bool isRepeated) {
    const auto reward = Products::ContentsOf(pack);
    const auto shown = std::make_shared<GiftPack>(*reward);
    shown->PrimitiveInts.Remove("vipExp");
    const int left = std::max(0, pack.maxBuyCount - bought);
    const bool isFree = pack.IsFree();
    const Shop shop = Shown(type, Me());
    const bool isFestive = IsEventOfferActive(Me());
    const auto buy = [shop](const Text& product, int item, bool isEventOffer) {
        SendMessageSaveLimitOfferDestiny(product, shop, item);
        Purchase::Buy(product,
                      Purchase::With(ClaimBeginnerOrAdvancePackRequest{.productId = product,
                                                                       .merchantType = static_cast<int>(shop),
                                                                       .merchantItemId = item,
                                                                       .isEventOffer = isEventOffer}));
    };
    return {.title = isRepeated ? Translate("UI_NAMED", Translate("UI_NEW"), Translate(pack.displayName))
                                : Translate(pack.displayName),
            .note = Format(Translate("UI_PURCHASABLE_COUNT"), left),
            .icon = pack.icon,
            .iconUrl = PictureUrlOf(pack.catalogId),
            .badge = pack.bonus,
            .reward = shown,
            .price = isFree ? Translate("UI_FREE") : Products::PriceOf(pack.productId, pack.price),
            .isOpen = left > 0,
            .isSoldOut = left < 1,
            .hasNotice = isFree,
            .onTap = [this, &pack, reward, isFree, shop, isFestive, buy] {
                if (isFree)
                    return claim_.Send(
                        ClaimBeginnerOrAdvancePackRequest{.productId = pack.productId,
                                                          .merchantType = static_cast<int>(shop),
                                                          .merchantItemId = pack.id,
                                                          .isEventOffer = isFestive},
                        [] { Redraw(); });
                OpenDialog<PopupReviewPurchase>({.Title = TextTitle->GetText(),
                                                 .ProductId = pack.productId,
                                                 .MerchentItemId = pack.id,
                                                 .Reward = reward,
                                                 .Price = pack.price,
                                                 .OnBuyAction = buy,
                                                 .IsActiveEventOffer = isFestive});
            }};
}

// --- Packs that players fill themselves

void BeginnerPackTab::AddCustomOffers(const ClientDataPlayer& me, std::vector<OfferCard::Offer>& cards) {
    const bool isEvent = type == Shop::EVENT_OFFER;
    if (type < Shop::DAILY_OFFER || !(isEvent ? HasBundleEvent(me) : me.IsUnlockCustomOffer())) return;
    const auto& shop = me.Data.KeyShop.shopCustomOffer;
    const auto& event = me.Data.KeyEvent->customBundle;
    if (isEvent ? !event : !shop) return;
    const auto& offers = isEvent                      ? event->eventOffers
                         : type == Shop::DAILY_OFFER  ? shop->dailyOffers
                         : type == Shop::WEEKLY_OFFER ? shop->weeklyOffers
                                                      : shop->monthlyOffers;
    for (const auto& [pack, offer] : offers)
        if (const auto* record = CustomTable(type).GetRecordByIndex(pack); record && offer)
            cards.push_back(CardOf(*record, offer));
}

OfferCard::Offer BeginnerPackTab::CardOf(const ConfigCustomOfferRecord& record,
                                         const std::shared_ptr<PFShopCustomOffer>& offer) {
    const int customType = CustomType(type), pack = record.pack;
    CustomOfferCard card{
        .record = &record,
        .offer = offer,
        .claimPaid = Purchase::With(ClaimCustomOfferRequest{.type = customType, .pack = pack})};
    if (type == Shop::EVENT_OFFER && pack == 1)
        card.claimFree = [this, customType, pack] {
            const ClaimCustomOfferRequest claim{.type = customType, .pack = pack};
            claim_.Send(claim, [claim](ClaimCustomOfferResponse& answer) {
                if (answer.reward) PurchaseReports::Granted(claim, *answer.reward);
                Redraw();
            });
        };
    if (type == Shop::DAILY_OFFER) return card.Make();
    card.candidates = [shop = type, pack] {
        return Candidates(shop).GetListCustomItem(pack, Me().Statistic.Stage);
    };
    card.choose = [self = Ref(this), shop = type, customType, pack](const List<CustomItemReward>& chosen,
                                                                    const std::function<void()>& close) {
        const List<int> rows = CustomOfferCard::RowsOf(Candidates(shop), chosen);
        if (!self || rows.empty()) return close();
        self->ask_.Send(SelectItemCustomOfferRequest{.type = customType, .pack = pack, .listConfigId = rows},
                        [shop, pack, chosen, close] {
                            close();
                            ReportChoice(shop, pack, chosen);
                            Redraw();
                        });
    };
    return card.Make();
}

void BeginnerPackTab::OnMore() {
    const auto custom = Me().Data.KeyShop.shopCustomOffer;
    if (!custom || custom->countRefreshDailyOffer < 1) return ShowFloatingText("UI_LIMITED_REFRESH");
    const auto showNew = [this] {
        Redraw();
        // Up to three packs are new. They come last, so all are in sight around the last but one.
        const auto cards = SlotContainer->GetAllInChildren<OfferCard>();
        if (cards.size() > 1) ScrollView::ShowItem(cards[cards.size() - 2]->Owner());
    };
    Confirm(Translate("UI_REFRESH_SPECIAL_DAILY_BUNDLE", custom->countRefreshDailyOffer), this,
            [this, showNew] { ask_.Send(RefreshCustomDailyOfferRequest{}, showNew); });
}

}  // namespace talvenor
