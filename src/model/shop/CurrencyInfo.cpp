#include "model/shop/CurrencyInfo.h"

#include "engine/values/FindBy.h"

namespace talvenor {

static constexpr CurrencyInfo kCurrencies[] = {
    {"GO", CurrencyType::GOLD, ItemRewardType::GOLD, 5},
    {"GE", CurrencyType::GEM, ItemRewardType::GEM, 4},
    {"HX", CurrencyType::HERO_EXP, ItemRewardType::HERO_EXP, 6},
    {"HE", CurrencyType::HERO_ESSENCE, ItemRewardType::HERO_ESSENCE, 8},
    {"HC", CurrencyType::HERO_COIN, ItemRewardType::HERO_COIN, 1},
    {"GC", CurrencyType::GLADIATOR_COIN, ItemRewardType::GLADIATOR_COIN, 0},
    {"CC", CurrencyType::CHALLENGER_COIN, ItemRewardType::CHALLENGER_COIN, 7},
    {"BE", CurrencyType::BLESSING_ESSENCE, ItemRewardType::NONE, 2},
    {"GP", CurrencyType::CLAN_COIN, ItemRewardType::CLAN_COIN, 0},
    {"FP", CurrencyType::FAME_POINT, ItemRewardType::NONE, 0},
};

static constexpr CurrencyInfo kNone{"", CurrencyType::GOLD, ItemRewardType::NONE, 0};

const CurrencyInfo& CurrencyInfo::Of(std::string_view code) {
    const CurrencyInfo* found = FindBy(kCurrencies, &CurrencyInfo::code, code);
    return found ? *found : kNone;
}

const CurrencyInfo& CurrencyInfo::Of(CurrencyType type) {
    const CurrencyInfo* found = FindBy(kCurrencies, &CurrencyInfo::type, type);
    return found ? *found : kNone;
}

}  // namespace talvenor
