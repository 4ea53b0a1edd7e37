#include "shop/merchant/InvestmentPack.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/values/OrEmpty.h"
#include "model/config/ConfigInvestmentPack.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/MerchantShopType.h"
#include "model/shop/ShopPacks.h"
#include "platform/Products.h"
#include "shop/PopupReviewPurchase.h"
#include "shop/Purchase.h"
#include "shop/merchant/BeginnerPackTab.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(InvestmentPack, Extends<OfferSection>(), MEMBERS(InvestmentID));

static std::string DescriptionOf(const InvestmentKind& kind) {
    int count = 0, last = 0;
    for (const auto* reward : GameConfigManager::ConfigInvestmentPack->Records())
        if (kind.IncludesReward(*reward)) ++count, last = std::max(last, reward->requireChapter);
    return Translate("UI_INVESTMENT_EARN_VIP_EXP", last, count);
}

bool InvestmentPack::IsOffered(const ClientDataPlayer& me) const { return Kind().IsOffered(me); }
bool InvestmentPack::HasNotice(const ClientDataPlayer& me) const { return Kind().HasClaimable(me); }

std::string InvestmentPack::TabName(const ClientDataPlayer&) const {
    return Translate("UI_OFFER_INVESTMENT") + " " + std::to_string(static_cast<int>(InvestmentID) + 1);
}

void InvestmentPack::Draw(const ClientDataPlayer& me) {
    constexpr const char* kTitles[] = {"UI_INVESTMENT_PACK", "UI_INVESTMENT_PACK_2", "UI_INVESTMENT_PACK_3"};
    const ShopInvestment pack = OrEmpty(me.Data.KeyShop.*Kind().record);
    TextTitle->SetText(Translate(kTitles[static_cast<int>(InvestmentID)]));
    const DateTime end = Kind().feature.empty() && !pack.bought ? pack.ExpiredAt : DateTime();
    ShowEnd(end, "UI_PURCHASE_TIME_REMAINING");
    if (end == DateTime()) {
        ExpiredAt->Owner().SetActive(true);
        ExpiredAt->Say(Translate("UI_UNLIMITED"));
    }
    ShowNote(pack.bought ? "" : DescriptionOf(Kind()));
    ShowMore(pack.bought ? "" : Products::PriceOf(Kind().Product()));

    const int chapter = me.GetCurrentChapter();
    std::vector<OfferCard::Offer> open, claimed;
    for (const auto* row : GameConfigManager::ConfigInvestmentPack->Records()) {
        if (!Kind().IncludesReward(*row)) continue;
        const bool isClaimed = pack.bought && pack.IsClaimedRecord(row->id);
        const bool isReached = row->IsReached(me.Statistic.Stage);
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
                        .isRequirementMissing = !missing.empty(),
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
         .Description = DescriptionOf(Kind()),
         .ProductId = Kind().Product(),
         .MerchentItemId = static_cast<int>(InvestmentID) + 1,
         .Reward = reward,
         .OnBuyAction = [](const Text& product, int pack, bool) {
             BeginnerPackTab::SendMessageSaveLimitOfferDestiny(product, MerchantShopType::INVESTMENT_PACK,
                                                               pack);
             Purchase::Buy(product, Purchase::With(ClaimInvestmentPackRequest{.productId = product}));
         }});
}

}  // namespace talvenor
