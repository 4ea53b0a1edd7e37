#include "model/data/MyPFData.h"

#include <algorithm>
#include <climits>

#include "engine/core/Messages.h"
#include "engine/text/Strings.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PlayerSignals.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/heroes/EClass.h"
#include "model/pvp/PvpRewards.h"
#include "model/rules/GameFormula.h"
#include "model/shop/PackageInfo.h"
#include "model/shop/ShopOffers.h"

namespace talvenor {
namespace {

using Entity = SyncEntityName;

/// The event and message to send when an entity within a range has changed.
struct ChangeNotice {
    int first, last;  // entities
    Event<void()> MyPFData::*event = nullptr;
    Signal<> signal = {};
};
constexpr ChangeNotice kChangeNotices[] = {
    {Entity::NEWCOMER_LOGIN_REWARD, Entity::NEWCOMER_LOGIN_REWARD, &MyPFData::OnNewComerLoginRewardChanged},
    {Entity::SHOP_DAILY_OFFER, Entity::SHOP_MONTHLY_OFFER, &MyPFData::OnSpecialDealsChanged,
     MessageType::OnShopDataChange},
    {Entity::SHOP_PERSONAL_OFFER, Entity::SHOP_PERSONAL_OFFER, &MyPFData::OnPersonalOfferChanged},
    {Entity::SHOP_CUSTOM_OFFER_DUNGEON, Entity::SHOP_LOGIN_OFFER, &MyPFData::OnPersonalOfferChanged},
    {Entity::EVENT_SKIN_OFFER, Entity::EVENT_SKIN_OFFER, &MyPFData::OnPersonalOfferChanged},
    {Entity::DAILY_QUEST, Entity::PROGRESS_QUEST, nullptr, MessageType::OnQuestChange},
    {Entity::BOOT_CAMP_1, Entity::BOOT_CAMP_5, &MyPFData::OnBootCampChanged,
     MessageType::OnQuestBootCampChange},
    {Entity::BOOT_CAMP_INFO, Entity::BOOT_CAMP_INFO, &MyPFData::OnBootCampInfoChanged},
    {Entity::FRIEND_REWARD, Entity::FRIEND_REWARD, nullptr, MessageType::OnKeyFriendChanged},
    {Entity::FRIEND_RENT_MERCENARIES, Entity::FRIEND_LOAN_APPLICANTS, nullptr,
     MessageType::OnMercenaryChanged},
    {Entity::FRIEND_EXPLORE, Entity::FRIEND_EXPLORE, nullptr, MessageType::OnUpdateFriendExploreQuest},
    {Entity::BIG_OFFER_FIRST_PURCHASE, Entity::BIG_OFFER_FIRST_PURCHASE,
     &MyPFData::OnFirstPurchaseOfferChanged, MessageType::OnClaimFirstPurchaseChanged},
    {Entity::BIG_OFFER_GIFT_OF_SAINT, Entity::BIG_OFFER_MIRACLE_GIFT, &MyPFData::OnGiftOfSaintOfferChanged,
     MessageType::OnGiftOfSaintChange},
    {Entity::BATTLE_PASS_HEROIC, Entity::BATTLE_PASS_GLORIUS, &MyPFData::OnBattlePassChanged,
     MessageType::OnShopDataChange},
    {Entity::EVENT_OFFER, Entity::EVENT_OFFER, nullptr, MessageType::OnEventOfferChanged}};

using Offers = List<std::shared_ptr<ShopPersonalOffer>>;

/// Collects new offers, but only if the list has grown: an offer that replaces another isn't announced.
void AddNewOffers(const Offers& before, const Offers& now, Offers& added) {
    if (now.size() <= before.size()) return;
    for (const auto& offer : now) {
        const auto isSame = [&](const auto& old) { return old && old->shopId == offer->shopId; };
        if (offer && std::ranges::none_of(before, isSame)) added.push_back(offer);
    }
}

}  // namespace

void MyPFData::Sync(const SyncPlayerDataReceipt& receipt) {
    const auto lastPersonalOffers = KeyShop.personalOffers;
    RaiseEvents(PFData::Sync(receipt), lastPersonalOffers.get(), receipt.ServerRewards);
}

void MyPFData::UpdateFrom(const MyPFData& now) {
    const auto lastPersonalOffers = KeyShop.personalOffers;
    RaiseEvents(PFData::UpdateFrom(now), lastPersonalOffers.get(), now.ServerRewards);
}

void MyPFData::RaiseEvents(const std::vector<int>& changed, const ShopPersonalOffers* lastPersonalOffers,
                           const List<std::shared_ptr<GiftPack>>& rewards) {
    for (const int entity : changed) {
        for (const ChangeNotice& notice : kChangeNotices) {
            if (entity < notice.first || entity > notice.last) continue;
            if (notice.event) (this->*notice.event)();
            if (!notice.signal.name.empty()) Messages::Send(notice.signal);
        }
        if (entity == Entity::SHOP_PERSONAL_OFFER && lastPersonalOffers && KeyShop.personalOffers)
            AddNewOffers(lastPersonalOffers->offers, KeyShop.personalOffers->offers, NewPersonalOffer);
    }
    ServerRewards.insert(ServerRewards.end(), rewards.begin(), rewards.end());
}

int MyPFData::GetCumGladiatorCoin(DateTime curTime, int curTournamentPoint) const {
    constexpr int kFull = 10'000;
    const auto& reward = KeyReward.TournamentReward;
    if (!reward) return 0;
    const int64_t seconds = (curTime - reward->lastTimeCumulativeGladiatorCoin).ticks / TimeSpan::kPerSecond;
    const int64_t earned = GameFormula::GetTotalCumGladiatorCoin(
        static_cast<int>(std::clamp<int64_t>(seconds, INT_MIN, INT_MAX)), curTournamentPoint);
    return static_cast<int>(std::clamp<int64_t>(earned + reward->cumulativeGladiatorCoin, 0, kFull));
}

Text MyPFData::UpdateKey(const Text& currentKey, std::string_view catalogId) {
    if (currentKey == "shard") return ReplaceAll(catalogId, "hero_", "shard_");
    const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(catalogId);
    if (!hero) return currentKey;
    if (currentKey == "EMBLEM") return currentKey + "_" + ToUpper(hero->races);

    struct Codes {
        std::string_view stone, chest;
    } codes{"_A_R", "ARChoiceChest"};
    switch (hero->Classes_()) {
        case EClass::Knight:
        case EClass::Warrior:
        case EClass::Mech:
            codes = {"_K_W", "KWChoiceChest"};
            break;
        case EClass::Mage:
        case EClass::Warlock:
            codes = {"_M_W", "MWChoiceChest"};
            break;
        default:
            break;
    }
    if (currentKey == "ENHANCE_STONE_T1" || currentKey == "ENHANCE_STONE_T2")
        return currentKey + std::string(codes.stone);
    if (currentKey == "UltimateGear") return currentKey + std::string(codes.chest);
    return currentKey;
}

List<PackageInfo>& MyPFData::UdpateHeroCustomReward(List<PackageInfo>& currentInfo,
                                                    std::string_view catalogId) {
    for (PackageInfo& package : currentInfo) {
        const Map<Text, int> general = package.r;
        for (const auto& [key, amount] : general) {
            const Text own = UpdateKey(key, catalogId);
            if (own == key) continue;
            package.r.Remove(key);
            package.r[own] += amount;  // it may be there already
        }
    }
    return currentInfo;
}

}  // namespace talvenor
