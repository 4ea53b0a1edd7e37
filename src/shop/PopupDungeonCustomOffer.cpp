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
    const auto choose = [pack](const List<CustomItemReward>& chosen) {
        static RequestSender ask;
        const List<int> rows =
            CustomOfferCard::RowsOf(*GameConfigManager::ConfigCustomItemBundleDungeon, chosen);
        if (!rows.empty())
            ask.Send(SelectItemCustomDungeonOfferRequest{.pack = pack, .listConfigId = rows},
                     [] { Messages::Send(MessageType::OnUpdatePopupMerchant); });
    };
    OfferCard::Offer card =
        CustomOfferCard{.record = record,
                        .offer = offer.customOfferPack,
                        .candidates = candidates,
                        .choose = choose,
                        .claimPaid = Purchase::With(ClaimCustomDungeonOfferRequest{.pack = pack})}
            .Make();
    card.end = offer.expiredAt;
    return card;
}

void PopupDungeonCustomOffer::Shown() {
    Messages::ListenWhileShown<&PopupDungeonCustomOffer::Setup>(MessageType::OnBuyFromMerchant,
                                                                MessageType::OnUpdatePopupMerchant, this);
    Setup();
}
/// Shows the pack that the server has offered. Closes if there is none any more, such as after a purchase.
void PopupDungeonCustomOffer::Setup() {
    const auto offers = Me().Data.KeyShop.shopDungeonPersonalCustom;
    std::optional<OfferCard::Offer> card;
    int pack = 1;
    if (useMockupData)
        card = CardOf(pack, Sample());
    else if (offers)
        for (const auto& [number, offer] : offers->listCustomOfferPack)
            if (auto one = offer ? CardOf(number, *offer) : std::nullopt) card = one, pack = number;
    if (!card) return CloseDialog();
    TextExpireTime->Init(
        {}, card->end, [this] { CloseDialog(); }, "UI_OFFER_DISAPPEARS_IN");
    card->end = {};  // already shown above
    Rows(itemContent, 1, [&](int, OfferCard& row) { row.Show(*card); });
    if (!useMockupData) GameAnalytic::ViewPersonalCustomPack(ToString(static_cast<SpenderTier>(pack)));
}

}  // namespace talvenor
