#include "model/heroes/SummonRules.h"

#include <algorithm>

#include "foundation/UtcTime.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSummonHero.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/ERace.h"
#include "model/rules/GameFormula.h"
#include "model/shop/ShopSummon.h"

namespace talvenor {

SummonOffer OfferOf(SummonHeroType type) {
    using Type = SummonHeroType;
    constexpr std::string_view kScroll = "HERO_SCROLL_COMMON", kSpecialScroll = "HERO_SCROLL_SPECIAL";
    const ConfigSummonHeroRecord& prices = ConfigSummonHero::Prices();
    switch (type) {
        case Type::GEM:
        case Type::SUMMON_DESIRE:
        case Type::GEM_HEROES_OF_THE_DAY:
            return {1, "GE", prices.summonByGem};
        case Type::GEM_PACK10:
        case Type::GEM_HEROES_OF_THE_DAY_10:
            return {10, "GE", prices.summonPack10ByGem};
        case Type::SUMMON_DESIRE_PACK_10:
            return {10, "GE", prices.summonPack10ByGemDesire};
        case Type::FRIEND_POINT:
            return {1, "FP", prices.summonByFriendPoint};
        case Type::FRIEND_POINT_PACK10:
            return {10, "FP", prices.summonPack10ByFriendPoint};
        case Type::HERO_SCROLL:
        case Type::SCROLL_HEROES_OF_THE_DAY:
            return {1, kScroll, 1};
        case Type::HERO_SCROLL_PACK10:
        case Type::SCROLL_HEROES_OF_THE_DAY_10:
            return {10, kScroll, 10};
        case Type::HERO_SPECIAL_SCROLL:
            return {1, kSpecialScroll, 1};
        case Type::HERO_SPECIAL_SCROLL_PACK10:
            return {10, kSpecialScroll, 10};
        case Type::HERO_CHOICE_CARD:
            break;
    }
    return {};
}

SummonOffer OfferOf(GrandSummonType type) {
    switch (type) {
        case GrandSummonType::GEM:
            return {1, "GE", ConfigGrandSummon::PriceSummonByGem};
        case GrandSummonType::GEM_PACK10:
            return {10, "GE", ConfigGrandSummon::PriceSummonPack10ByGem};
        case GrandSummonType::GRAND_SCROLL:
            return {1, "GRAND_SCROLL", 1};
        case GrandSummonType::GRAND_SCROLL_PACK10:
            return {10, "GRAND_SCROLL", 10};
    }
    return {};
}

SummonHeroType ToScrollSummon(SummonHeroType type) {
    using Type = SummonHeroType;
    switch (type) {
        case Type::GEM:
            return Type::HERO_SCROLL;
        case Type::GEM_PACK10:
            return Type::HERO_SCROLL_PACK10;
        case Type::GEM_HEROES_OF_THE_DAY:
            return Type::SCROLL_HEROES_OF_THE_DAY;
        case Type::GEM_HEROES_OF_THE_DAY_10:
            return Type::SCROLL_HEROES_OF_THE_DAY_10;
        default:
            return type;
    }
}

WishesLeft CountWishes(const ShopDesireSummon* wishes, int vipLevel) {
    const auto* vip = GameConfigManager::ConfigVip->GetConfigRecordByLevel(vipLevel);
    const int bonus = vip ? vip->bonusDesiredSummon : 0;
    WishesLeft left{.mostLegendary = ConfigSummonHero::GetMaxSummonDesirePerMonth() + bonus,
                    .mostEpic = ConfigSummonHero::GetMaxSummonDesireEpicPerMonth() + bonus};
    const bool isThisMonth = wishes && wishes->expiredAt > UtcTime::Now();
    const auto rest = [&](int used, int most) {
        return std::clamp(most - (isThisMonth ? used : 0), 0, most);
    };
    left.legendary = rest(wishes ? wishes->countSummonLegendary : 0, left.mostLegendary);
    left.epic = rest(wishes ? wishes->countSummonEpic : 0, left.mostEpic);
    return left;
}

bool CanBeWished(const ConfigHeroRecord& hero) {
    const ERace race = hero.Race_();
    return race != ERace::Demon && race != ERace::Naga && race != ERace::God;
}

// The races take turns at midnight, so the time of day must not count.
ERace RaceOfTheDay() { return GameFormula::GetCurrentRaceToday(UtcTime::ToDay()); }

static bool IsOfToday(const ShopSwitchRace* choice) {
    return choice && choice->time.Date() == UtcTime::ToDay();
}

ERace FeaturedRace(const ShopSwitchRace* choice) {
    return IsOfToday(choice) && choice->raceSelected >= 0
               ? GameFormula::GetRaceAvailableByIndex(choice->raceSelected)
               : RaceOfTheDay();
}

bool IsRaceUnlocked(const ShopSwitchRace* choice, ERace race) {
    return race == RaceOfTheDay() || (IsOfToday(choice) && choice->IsBoughtRace(race));
}

SummonGauge SummonGauge::At(int totalToken) {
    constexpr int kRound = 500;  // tokens for all steps of a table together
    const ConfigSummonBonus& steps =
        totalToken < kRound ? *GameConfigManager::configSummonBonus : *GameConfigManager::configSummonBonusT2;
    const auto [from, to] = steps.GetMinMaxTokenGauge(totalToken);
    SummonGauge gauge{.reached = totalToken % std::max(1, ConfigSummonBonus::SumTokenRecords) - from,
                      .needed = to - from};
    const auto* step = steps.GetConfigByTotalToken(totalToken);
    if (!step) return gauge;
    using Type = ItemConsumableType;
    const auto add = [&](Type item, int quantity) {
        if (quantity > 0) gauge.gifts.push_back({item, quantity});
    };
    add(Type::GOLD_24_HOURS, step->gold24Hours);
    add(Type::HERO_ESSENCE_8_HOURS, step->heroEssence8Hours);
    add(Type::HERO_EXP_24_HOURS, step->heroExp24Hours);
    // From the second round on the cards let the player choose a race, and the last step of a round gives a
    // legendary card.
    const bool endsRound = (totalToken + step->tokenRequired) / kRound > totalToken / kRound;
    add(totalToken <= kRound ? Type::HERO_EPIC_CARD
        : endsRound          ? Type::HERO_CHOICE_LEGENDARY_CARD
                             : Type::HERO_CHOICE_EPIC_CARD,
        step->heroEpicCard);
    return gauge;
}

std::pair<int, int> FeaturedHeroes(const ShopGrandSummon* choice) {
    const int epic = choice ? choice->itemHeroEpicSelected : 0;
    const int legendary = choice ? choice->itemHeroLegendSelected : 0;
    return {epic ? epic : kGrandEpicHero, legendary ? legendary : kGrandLegendaryHero};
}

}  // namespace talvenor
