#include <utility>

#include "Traveller.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"
#include "model/config/ConfigFastReward.h"
#include "model/config/ConfigQuest.h"
#include "model/config/GameConfigManager.h"
#include "model/events/LoginRewards.h"
#include "model/items/GiftPack.h"
#include "model/modes/IdleTime.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"
#include "model/modes/QuestLines.h"
#include "model/modes/QuestState.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "model/net/messages/MailMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/net/messages/QuestMessages.h"
#include "model/shop/MerchantShopType.h"
#include "model/social/GiftMails.h"

namespace talvenor::journey {

void Traveller::Collect() {
    Do(CollectIdleRewardRequest{});
    List<Text> ids = kEmpty;
    for (const auto& mail : Section<UndefinedMails>().Mails) ids.push_back(mail->Id);
    for (const auto& [id, item] : client_->record.items)
        if (item.ItemClass == "GiftBox") ids.push_back(id);
    if (!ids.empty()) Do(MailBoxClaimRequest{.idOfMails = ids});
    Do(ClaimDailyLoginRequest{.day = Section<DailyLoginReward>().CurrentDayIndex});
    for (int day = 1; day <= 7; ++day) Do(ClaimNewComerLoginRequest{.day = day});
    for (int type = 0; type < 14; ++type)
        for (int day = 0; day < 14; ++day) Do(ClaimEventLoginRequest{.type = type, .day = day});
    // Everybody takes the free fast reward. Careful players also buy the first for gems, and paying players
    // more of them.
    const int most = habit.isPaying ? 120 : habit.isCareful ? 50 : 0;
    for (const ConfigFastRewardRecord* next = nullptr;;) {
        const int index = Section<FastReward>().CurrentIndex;
        next = GameConfigManager::ConfigFastReward->GetConfigById(index);
        if (!next || next->gemPrice > most ||
            !Do(ClaimFastRewardRequest{.DailyIndex = index, .SpendGem = next->gemPrice}))
            break;
    }
    for (const int type : {0, 1}) {
        Do(BountyCollectRequest{.collectAll = true, .questType = type});
        Do(BountyDispatchRequest{.dispatchAll = true, .autoFill = true, .questType = type});
    }
    for (const auto* pack : GameConfigManager::ConfigBeginnerAndAdvancePack->Records())
        for (const MerchantShopType shop : {MerchantShopType::DAILY_OFFER, MerchantShopType::WEEKLY_OFFER,
                                            MerchantShopType::MONTHLY_OFFER, MerchantShopType::BEGINNER_PACK})
            if (pack->IsFree())
                Do(ClaimBeginnerOrAdvancePackRequest{.productId = pack->productId,
                                                     .merchantType = static_cast<int>(shop),
                                                     .merchantItemId = pack->id});
    ClaimQuests();
}

void Traveller::ClaimQuests() {
    for (const QuestLinePlace& line : QuestLinePlace::All()) {
        for (bool hasClaimed = true; std::exchange(hasClaimed, false);)  // a goal makes room for the next
            for (const auto& quest : client_->record.Section<QuestLineModel>(line.entity).quests) {
                const auto* row =
                    quest ? GameConfigManager::ConfigQuest->GetConfigById(quest->Id()) : nullptr;
                if (row && StateOf(*quest, *row, Stage()) == QuestState::Finished)
                    hasClaimed |= Do(QuestClaimRewardRequest{.lineName = line.name, .questId = quest->Id()});
            }
        if (!HasChests(line.name)) continue;
        const auto model = client_->record.Section<QuestLineModel>(line.entity);
        const auto chests = GameConfigManager::ConfigQuestChest->GetChestsByCampaignStage(line.name, Stage());
        for (int i = 0; i < static_cast<int>(chests.size()); ++i)
            if (!model.IsOpenedChess(i) && model.myQuestPoint >= chests[i]->needQuestPoint)
                Do(QuestOpenChestRequest{.lineName = line.name, .chestIndex = i});
    }
}

/// Buys a monthly card, and all offers for beginners.
void Traveller::BuyStarters() {
    for (const auto* pack : GameConfigManager::ConfigBeginnerAndAdvancePack->Records())
        if (pack->type == "begin" && !pack->IsFree())
            client_->Buy(pack->productId,
                         ClaimBeginnerOrAdvancePackRequest{
                             .productId = pack->productId,
                             .merchantType = static_cast<int>(MerchantShopType::BEGINNER_PACK),
                             .merchantItemId = pack->id});
    Do(ClaimBigOfferRequest{.type = ClaimBigOfferRequest::TYPE_FIRST_PURCHASE});
    constexpr const char* kCard = "com.orlent.talvenor.smallmonthlycard";
    client_->Buy(kCard, ClaimMonthlyCardRequest{.productId = kCard});
}

}  // namespace talvenor::journey
