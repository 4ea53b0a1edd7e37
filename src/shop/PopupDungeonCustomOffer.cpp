#include "shop/PopupDungeonCustomOffer.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigCustomOffer.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/ShopOffers.h"
#include "model/shop/SpenderTier.h"
#include "net/api/RequestSender.h"
#include "platform/GameAnalytic.h"
#include "shop/CustomOfferCard.h"
#include "shop/ShopSignals.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupDungeonCustomOffer, Extends<UIDialog>(), MEMBERS(TextExpireTime),
         Member<&Self::itemContent>().Rows<OfferCard>());

namespace {

ShopDungeonCustomOffer Sample() {
    ShopDungeonCustomOffer sample{.expiredAt = UtcTime::Now().AddDays(1)};
    sample.customOfferPack->numAvailable = 1;
    sample.customOfferPack->itemRewards.push_back(
        std::make_shared<CustomItemReward>(CustomItemReward{"GE", 300}));
    return sample;
}

}  // namespace

std::optional<OfferCard::Offer> PopupDungeonCustomOffer::CardOf(int pack,
                                                                const ShopDungeonCustomOffer& offer) {
    const auto* record = GameConfigManager::ConfigCustomOfferDungeon->GetConfigByPackId(pack);
    if (!record || !offer.customOfferPack || offer.bought || offer.expiredAt <= UtcTime::Now())
        return std::nullopt;
    const auto candidates = [pack] {
        return GameConfigManager::ConfigCustomItemBundleDungeon->GetListCustomItem(
            ToString(static_cast<SpenderTier>(pack)), Me().Statistic.Stage);
    };
    const auto choose = [pack](const List<CustomItemReward>& chosen, const std::function<void()>& close) {
        static RequestSender ask;
        const List<int> rows =
            CustomOfferCard::RowsOf(*GameConfigManager::ConfigCustomItemBundleDungeon, chosen);
        if (rows.empty()) return close();
        ask.Send(SelectItemCustomDungeonOfferRequest{.pack = pack, .listConfigId = rows}, [close] {
            close();
            Messages::Send(MessageType::OnUpdatePopupMerchant);
        });
    };
    OfferCard::Offer card =
        CustomOfferCard{.record = record,
                        .offer = offer.customOfferPack,
                        .candidates = candidates,
                        .choose = choose,
                        .claimPaid = Purchase::With(ClaimCustomDungeonOfferRequest{.pack = pack})}
            .Make();
    card.end = offer.expiredAt;
    card.onSeen = [pack] { GameAnalytic::ViewPersonalCustomPack(ToString(static_cast<SpenderTier>(pack))); };
    return card;
}

void PopupDungeonCustomOffer::Shown() {
    Messages::ListenWhileShown<&PopupDungeonCustomOffer::Setup>(MessageType::OnBuyFromMerchant,
                                                                MessageType::OnUpdatePopupMerchant, this);
    if (const auto card = Current(Me()); card && !useMockupData) card->onSeen();
    Setup();
}

std::optional<OfferCard::Offer> PopupDungeonCustomOffer::Current(const ClientDataPlayer& me) {
    const auto offers = me.Data.KeyShop.shopDungeonPersonalCustom;
    if (!offers) return std::nullopt;
    const int own = static_cast<int>(SpenderTierOf(me.Statistic.SpendMoney));
    if (const auto offer = offers->listCustomOfferPack.Get(own)) return CardOf(own, *offer);
    // The player's tier may have risen since the server made the offer.
    for (const auto& [pack, offer] : offers->listCustomOfferPack)
        if (auto card = offer ? CardOf(pack, *offer) : std::nullopt) return card;
    return std::nullopt;
}
/// Shows the pack, or closes if it was bought.
void PopupDungeonCustomOffer::Setup() {
    std::optional<OfferCard::Offer> card = useMockupData ? CardOf(1, Sample()) : Current(Me());
    if (!card) return CloseDialog();
    TextExpireTime->Init(
        {}, card->end, [this] { CloseDialog(); }, "UI_OFFER_DISAPPEARS_IN");
    card->end = {};  // already shown above
    Rows(itemContent, 1, [&](int, OfferCard& row) { row.Show(*card); });
}

}  // namespace talvenor
