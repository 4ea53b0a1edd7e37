#include "shop/PopupDungeonCustomOffer.h"

#include "config/ConfigCustomOffer.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "foundation/UtcTime.h"
#include "net/messages/OfferMessages.h"
#include "platform/GameAnalytic.h"
#include "shop/CustomOfferCard.h"
#include "shop/ShopOffers.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupDungeonCustomOffer, Extends<UIDialog>(), Member<&Self::TextExpireTime>(),
         Member<&Self::itemContent>().Rows<OfferCard>());

namespace {

/// By what the player is used to spend.
constexpr const char* kTiers[] = {"free", "dolphin", "whale"};

std::shared_ptr<ShopDungeonCustomOffer> Sample(const ConfigCustomOfferRecord& record) {
    auto sample = std::make_shared<ShopDungeonCustomOffer>();
    sample->expiredAt = UtcTime::Now().AddDays(1);
    sample->customOfferPack->numAvailable = record.limit;
    sample->customOfferPack->itemRewards.push_back(
        std::make_shared<CustomItemReward>(CustomItemReward{"GE", record.gemReward}));
    return sample;
}

}  // namespace

void PopupDungeonCustomOffer::Shown() { Setup(); }

/// It shows the pack that there is: whoever has paid meanwhile would get another one next time.
void PopupDungeonCustomOffer::Setup() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const auto& table = *GameConfigManager::ConfigCustomOfferDungeon;
    std::shared_ptr<ShopDungeonCustomOffer> offer;
    int pack = 1;
    if (useMockupData)
        offer = Sample(*table.GetConfigByPackId(pack));
    else if (me && me->Data.KeyShop.shopDungeonPersonalCustom)
        for (const auto& [number, one] : me->Data.KeyShop.shopDungeonPersonalCustom->listCustomOfferPack)
            if (one && one->expiredAt > UtcTime::Now()) offer = one, pack = number;
    const auto* record = table.GetConfigByPackId(pack);
    if (!offer || !offer->customOfferPack || !record || pack > 3) return CloseDialog();
    TextExpireTime->Init(
        {}, offer->expiredAt, [this] { CloseDialog(); }, "UI_OFFER_DISAPPEARS_IN");
    const std::string tier = kTiers[pack - 1];
    const CustomOfferCard card{
        .record = record,
        .offer = offer->customOfferPack,
        .candidates =
            [tier, stage = me ? me->Statistic.Stage : 101] {
                return GameConfigManager::ConfigCustomItemBundleDungeon->GetListCustomItem(tier, stage);
            },
        .choose =
            [self = Ref(this), pack](const List<CustomItemReward>& chosen) {
                const List<int> rows =
                    CustomOfferCard::RowsOf(*GameConfigManager::ConfigCustomItemBundleDungeon, chosen);
                if (!self || rows.empty()) return;
                self->request_.Send(SelectItemCustomDungeonOfferRequest{.pack = pack, .listConfigId = rows},
                                    [self](ClientDataPlayer&) {
                                        if (self) self->Setup();
                                    });
            },
        .bought =
            [self = Ref(this)] {
                if (self) self->CloseDialog();
            }};
    Rows(itemContent, 1, [&](int, OfferCard& row) { row.Show(card.Make()); });
    if (!useMockupData) GameAnalytic::ViewPersonalCustomPack(tier);
}

}  // namespace talvenor
