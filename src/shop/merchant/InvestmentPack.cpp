#include "shop/merchant/InvestmentPack.h"

#include <algorithm>
#include <climits>

#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigInvestmentPack.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/ShopPacks.h"
#include "shop/PopupReviewPurchase.h"
#include "shop/Products.h"
#include "shop/Purchase.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(InvestmentPack, Extends<OfferSection>(), MEMBERS(InvestmentID));

namespace {

struct Band {
    int entity;
    const char* title;
    std::shared_ptr<ShopInvestment> KeyShop::*pack;
    int firstChapter, lastChapter;
    int told;  // the last chapter, as its description says
};
constexpr Band kBands[] = {
    {SyncEntityName::SHOP_INVESTMENT_PACK, "UI_INVESTMENT_PACK", &KeyShop::shopInvestment, INT_MIN, 19, 19},
    {SyncEntityName::SHOP_INVESTMENT_PACK_2, "UI_INVESTMENT_PACK_2", &KeyShop::investmentPack2, 21, 25, 25},
    {SyncEntityName::SHOP_INVESTMENT_PACK_3, "UI_INVESTMENT_PACK_3", &KeyShop::investmentPack3, 26, INT_MAX,
     30}};

const Band& BandOf(InvestmentName name) { return kBands[static_cast<int>(name)]; }

bool IsIn(const Band& band, const ConfigInvestmentPackRecord* row) {
    return row->requireChapter >= band.firstChapter && row->requireChapter <= band.lastChapter;
}
std::string DescriptionOf(const Band& band) {
    const auto paid = std::ranges::count_if(GameConfigManager::ConfigInvestmentPack->Records(),
                                            [&](const auto* row) { return IsIn(band, row); });
    return Translate("UI_INVESTMENT_EARN_VIP_EXP", band.told, paid);
}

}  // namespace

bool InvestmentPack::IsOffered(const ClientDataPlayer& me) const {
    return InvestmentID == InvestmentName::INVESTMENT_PACK_PRODUCT_ID
               ? me.Data.IsShowInvestmentPack()
               : me.Data.IsShowOtherInvestmentPack(me, BandOf(InvestmentID).entity);
}
bool InvestmentPack::HasNotice(const ClientDataPlayer& me) const {
    return InvestmentID == InvestmentName::INVESTMENT_PACK_PRODUCT_ID
               ? me.Data.HasClaimableInvestmentReward(me)
               : me.Data.HasClaimableOtherInvestmentPack(me, BandOf(InvestmentID).entity);
}

std::string InvestmentPack::TabName(const ClientDataPlayer&) const {
    return Translate("UI_OFFER_INVESTMENT") + " " + std::to_string(static_cast<int>(InvestmentID) + 1);
}

void InvestmentPack::Draw(const ClientDataPlayer& me) {
    const Band& band = BandOf(InvestmentID);
    const auto& known = me.Data.KeyShop.*band.pack;
    const ShopInvestment pack = known ? *known : ShopInvestment();
    const bool isFirst = InvestmentID == InvestmentName::INVESTMENT_PACK_PRODUCT_ID;
    TextTitle->SetText(Translate(band.title));
    ShowEnd(isFirst && !pack.bought ? pack.ExpiredAt : DateTime(), "UI_PURCHASE_TIME_REMAINING");
    ShowNote(pack.bought ? "" : DescriptionOf(band));
    ShowMore(pack.bought ? "" : Products::PriceOf(ConfigSingleValue::GetStringValue(ToString(InvestmentID))));

    const int chapter = me.GetCurrentChapter();
    std::vector<OfferCard::Offer> open, claimed;
    for (const auto* row : GameConfigManager::ConfigInvestmentPack->Records()) {
        if (!IsIn(band, row)) continue;
        const bool isClaimed = pack.bought && pack.IsClaimedRecord(row->id);
        const bool isReached = chapter - 1 >= row->requireChapter;
        const auto gems = std::make_shared<GiftPack>();
        gems->IncGem(row->gainGem);
        const std::string missing = !pack.bought ? Translate("UI_PLS_PURCHASE_INVESTMENT")
                                    : !isReached
                                        ? Format(Translate("UI_INVESTMENT_REQUIRED"), row->requireChapter)
                                        : "";
        const std::string what = Format(Translate("UI_INVESTMENT_REQUIRED"), row->requireChapter);
        (isClaimed ? claimed : open)
            .push_back({.title = what,
                        .note = std::to_string(std::min(chapter - 1, row->requireChapter)) + "/" +
                                std::to_string(row->requireChapter),
                        .reward = gems,
                        .price = Translate(isClaimed ? "UI_CLAIMED" : "UI_CLAIM"),
                        .progress = static_cast<float>(chapter - 1) / static_cast<float>(row->requireChapter),
                        .isOpen = !isClaimed,
                        .tellsWhy = !missing.empty(),
                        .hasNotice = true,
                        .onTap = [this, id = row->id, missing] {
                            if (!missing.empty()) return UIManager::Instance().AddFloatingText(missing);
                            claim_.Send(ClaimInvestmentPackRewardRequest{.recordId = id}, [] { Redraw(); });
                        }});
    }
    open.insert(open.end(), claimed.begin(), claimed.end());
    ShowCards(open);
}

void InvestmentPack::OnMore() {
    const auto reward = std::make_shared<GiftPack>();
    reward->IncVipExp(ConfigSingleValue::GetIntValue(ConfigSingleValueName::INVESTMENT_GAIN_VIP_EXP));
    OpenDialog<PopupReviewPurchase>(
        {.Title = TextTitle->GetText(),
         .Description = DescriptionOf(BandOf(InvestmentID)),
         .ProductId = ConfigSingleValue::GetStringValue(ToString(InvestmentID)),
         .Reward = reward,
         .OnBuyAction = [](const Text& product, int, bool) {
             Purchase::Buy(product, Purchase::With(ClaimInvestmentPackRequest{.productId = product}));
         }});
}

}  // namespace talvenor
