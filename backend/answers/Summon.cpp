#include <algorithm>

#include "Answers.h"
#include "Owned.h"
#include "SummonedHero.h"
#include "WaitLimit.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"
#include "foundation/ExtensionMethods.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroWishlist.h"
#include "model/config/ConfigSummonHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/SummonRules.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/SummonMessages.h"
#include "model/rules/GameFormula.h"
#include "model/shop/ShopSummon.h"

namespace talvenor::backend {
namespace {

using Type = SummonHeroType;
using Heroes = ConfigHero::Heroes;

bool IsAnyOf(Type type, std::initializer_list<Type> types) {
    return std::ranges::find(types, type) != types.end();
}
bool CostsFriendPoints(Type type) { return IsAnyOf(type, {Type::FRIEND_POINT, Type::FRIEND_POINT_PACK10}); }
bool UsesSpecialScroll(Type type) {
    return IsAnyOf(type, {Type::HERO_SPECIAL_SCROLL, Type::HERO_SPECIAL_SCROLL_PACK10});
}
bool IsWish(Type type) { return IsAnyOf(type, {Type::SUMMON_DESIRE, Type::SUMMON_DESIRE_PACK_10}); }

void TakePrice(StoredPlayer& player, const SummonOffer& offer) {
    if (offer.code == "GE" || offer.code == "FP") return Pay(player, offer.code, offer.price);
    Use(player, offer.code, offer.price,
        offer.code == "HERO_SCROLL_COMMON" ? Error::NOT_ENOUGH_HERO_SCROLL
                                           : Error::NOT_ENOUGH_HERO_SPECIAL_SCROLL);
}

ItemRarity DrawRarity(const StoredPlayer& player, Type type) {
    if (CostsFriendPoints(type)) return ConfigSummonHero::RandomHeroRarityByFriend();
    if (!UsesSpecialScroll(type)) return ConfigSummonHero::RandomHeroRarity(player.Statistic("summonLuck"));
    const SummonProbabilityJson& chances = ConfigSummonHero::GetProbability();
    return Random::Battle().Float(0, chances.epic + chances.legendary) < chances.epic ? ItemRarity::Epic
                                                                                      : ItemRarity::Legendary;
}

/// Returns the heroes whom the player wishes for. If a new month has begun, their counts start at 0.
ShopDesireSummon WishesOf(const StoredPlayer& player) {
    auto wishes = player.Section<ShopDesireSummon>();
    if (wishes.expiredAt <= UtcTime::Now()) {
        wishes.countSummonLegendary = wishes.countSummonEpic = 0;
        wishes.expiredAt = UtcTime::NextMonth();
    }
    return wishes;
}

/// Returns the hero whom the player has wished for, and counts this towards the month's limit. Returns
/// nothing if the limit is reached, and for other rarities.
Text TakeWish(StoredPlayer& player, ItemRarity rarity) {
    ShopDesireSummon wishes = WishesOf(player);
    const WishesLeft left = CountWishes(&wishes, player.Statistic("vipLevel"));
    const bool isLegendary = rarity == ItemRarity::Legendary;
    if ((isLegendary ? left.legendary : rarity == ItemRarity::Epic ? left.epic : 0) < 1) return {};
    ++(isLegendary ? wishes.countSummonLegendary : wishes.countSummonEpic);
    player.SetSection(wishes);
    return isLegendary ? wishes.heroLegendarySelected : wishes.heroEpicSelected;
}

/// Returns the heroes of a rarity that this kind of summon can bring.
Heroes SummonableHeroes(StoredPlayer& player, Type type, ItemRarity rarity) {
    const ConfigHero& table = *GameConfigManager::configHero;
    Heroes heroes = table.GetListRecordsByRarity(rarity, true);
    const auto keep = [&](const auto& isWanted) {
        Heroes kept;
        std::ranges::copy_if(heroes, std::back_inserter(kept), isWanted);
        if (!kept.empty()) heroes = kept;
    };
    if (UsesSpecialScroll(type)) {
        const auto choice = player.Section<ShopSwitchRace>();
        keep([race = FeaturedRace(&choice)](const auto* hero) { return hero->Race_() == race; });
    } else if (IsWish(type)) {
        const Text wish = TakeWish(player, rarity);
        keep([&](const auto* hero) { return wish == hero->catalogId; });
    } else if (type >= Type::GEM_HEROES_OF_THE_DAY) {
        if (const auto* today = GameConfigManager::ConfigHeroWishlist->GetConfigRecord())
            keep([&](const auto* hero) {
                return hero->catalogId == today->heroLegendary || hero->catalogId == today->heroEpic1 ||
                       hero->catalogId == today->heroEpic2 || hero->catalogId == today->heroEpic3;
            });
    }
    if (heroes.empty()) throw Refusal{Error::HERO_CONF_NOT_EXIST};
    return heroes;
}

/// Fills the summon gauge, and adds the gifts of all steps that it reaches.
void FillGauge(StoredPlayer& player, int heroes, GiftPack& bonus) {
    constexpr int kForAHero = 10;
    int& total = player.statistics["summonToken"];
    for (int left = heroes * kForAHero; left > 0;) {
        const SummonGauge gauge = SummonGauge::At(total);
        const int rest = std::max(gauge.needed - gauge.reached, 1), added = std::min(left, rest);
        if (added == rest)
            for (const SummonGauge::Gift& gift : gauge.gifts)
                bonus.AddItem(ToString(gift.item), gift.quantity);
        total = SaturatedSum(total, added);
        left -= added;
    }
}

SummonHeroResponse Summon(StoredPlayer& player, const SummonHeroRequest& request) {
    const Type type = request.summonType;
    const SummonOffer offer = OfferOf(type);
    if (offer.code.empty()) throw Refusal{Error::SUMMON_TYPE_NOT_DEFINED};
    if (IsWish(type)) {
        const ShopDesireSummon wishes = WishesOf(player);
        if (wishes.heroEpicSelected.empty() || wishes.heroLegendarySelected.empty())
            throw Refusal{Error::DESIRE_SUMMON_HERO_EMPTY};
    }
    TakePrice(player, offer);

    std::vector<ItemRarity> rarities(offer.heroes);
    for (ItemRarity& rarity : rarities) rarity = DrawRarity(player, type);
    if (offer.heroes == 10 && !CostsFriendPoints(type) && player.statistics["summon10"]++ == 0 &&
        std::ranges::max(rarities) < ItemRarity::Epic)
        rarities.back() = ItemRarity::Epic;  // the first ten always bring an epic hero

    SummonHeroResponse answer{.listHeroId = kEmpty};
    GiftPack won;
    for (ItemRarity rarity : rarities) {
        const Heroes heroes = SummonableHeroes(player, type, rarity);
        const auto* hero = Extensions::GetRandom(heroes);
        AddSummoned(won, player, *hero);
        answer.listHeroId.push_back(hero->id);
    }
    // The client takes new heroes and shards from the list, and everything else from this gift.
    auto bonus = std::make_shared<GiftPack>(GiftPack{.PrimitiveInts = won.PrimitiveInts});
    if (!CostsFriendPoints(type)) FillGauge(player, offer.heroes, *bonus);
    won.PrimitiveInts = kEmpty;
    player.Grant(won);
    player.Grant(*bonus);
    answer.giftPackBonus = bonus;
    player.CountAction("SUMMON_HERO", offer.heroes);
    return answer;
}

DesireSummonSelectHeroResponse SelectWish(StoredPlayer& player,
                                          const DesireSummonSelectHeroRequest& request) {
    ShopDesireSummon wishes = WishesOf(player);
    const auto choose = [](int id, ItemRarity rarity, Text& chosen) {
        const auto* hero = GameConfigManager::configHero->GetConfigRecordById(id);
        if (!hero || hero->unableSummon || hero->GetHeroRarity() != rarity || !CanBeWished(*hero))
            throw Refusal{Error::DESIRE_SUMMON_HERO_INVALID};
        chosen = hero->catalogId;
    };
    choose(request.heroLegendaryId, ItemRarity::Legendary, wishes.heroLegendarySelected);
    choose(request.heroEpicId, ItemRarity::Epic, wishes.heroEpicSelected);
    player.SetSection(wishes);
    return {};
}

/// Chooses the race for summons. A race that is unlocked can be chosen as often as the player likes; any
/// other costs gems, and lasts until midnight.
SwitchRaceResponse SwitchRace(StoredPlayer& player, const SwitchRaceRequest& request) {
    if (request.race < 0 || request.race >= QEVGameConst::MAX_RACE_CAN_SWITCH)
        throw Refusal{Error::WRONG_REQUEST};
    auto choice = player.Section<ShopSwitchRace>();
    const ERace race = GameFormula::GetRaceAvailableByIndex(request.race);
    if (FeaturedRace(&choice) == race) throw Refusal{Error::SWITCH_RACE_ALREADY};
    if (!IsRaceUnlocked(&choice, race)) Pay(player, "GE", GameFormula::GemCostSwitchRace);
    const bool isNewDay = choice.time.Date() != UtcTime::ToDay();
    choice.bought =
        (isNewDay ? 0 : choice.bought) | 1 << request.race | 1 << GameFormula::GetIndexRace(RaceOfTheDay());
    choice.time = UtcTime::Now();
    choice.raceSelected = request.race;
    player.SetSection(choice);
    return {};
}

const Answers answers(Summon, SelectWish, SwitchRace);

const WaitLimit<ShopDesireSummon> wishes("wishes of the month", [](auto& wishes, auto cut) {
    cut(wishes.expiredAt, UtcTime::NextMonth());
});

}  // namespace
}  // namespace talvenor::backend
