#include "model/config/ConfigBounty.h"

#include <array>
#include <stdexcept>

#include "engine/math/Numbers.h"
#include "foundation/ExtensionMethods.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/ConfigIdleReward.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {
namespace {

constexpr std::array<float, 8> kNormalLevelFactor = {3.5f, 2.7f, 1.84f, 1.5f, 1.42f, 1.13f, 1.1f, 1.05f};
constexpr std::array<float, 8> kEliteLevelFactor = {5, 4, 3, 2, 2, 2, 2, 2};
constexpr std::array<float, 6> kRarityFactor = {1, 1.76f, 3.06f, 4.6f, 6.66f, 9.6f};

int Gold(const ConfigIdleRewardRecord& idleReward, float levelFactor, ItemRarity rarity) {
    return RoundHalfEven(levelFactor * static_cast<float>(idleReward.GetGoldProfitEach(60)) *
                         kRarityFactor.at(static_cast<size_t>(rarity)));
}

Map<ItemRarity, int> ReadRequirement(std::string_view cell) {
    std::vector<int> numbers = ReadInts(cell);
    if (numbers.size() < 2)
        throw std::invalid_argument("no rarity and count of bounties: " + std::string(cell));
    return {{static_cast<ItemRarity>(numbers[0]), numbers[1]}};
}

List<BountyReward> ReadRewards(std::string_view cell) {
    auto rewards = ReadJson<List<BountyReward>>(cell);
    for (BountyReward& reward : rewards) reward.gold = 0;  // calculated from the level instead
    return rewards;
}

template <class Values>
auto OfRarity(const Values& values, ItemRarity rarity) {
    auto place = static_cast<size_t>(rarity);
    return place < values.size() ? values[place] : typename Values::value_type{};
}

}  // namespace

COLUMNS(ConfigBountyRecord, level, normalQuest, eliteQuest, rarityRequired, duration, normalReward,
        eliteReward);
TABLE(ConfigBounty);
COLUMNS(ConfigBountyQuestNameRecord, id, name, desc);
TABLE(ConfigBountyQuestName);

void ConfigBounty::RebuildIndex() {
    for (ConfigBountyRecord* record : records) {
        record->normalLevelRequired = ReadRequirement(record->normalQuest);
        record->eliteLevelRequired = ReadRequirement(record->eliteQuest);
    }
    ConfigBountyRecord first = records.empty() ? ConfigBountyRecord() : *records[0];
    durations_ = ReadInts(first.duration);
    normalRewards_ = ReadRewards(first.normalReward);
    eliteRewards_ = ReadRewards(first.eliteReward);
}

int ConfigBounty::GetGoldNormalReward(const ConfigIdleRewardRecord& idleReward, int lv, ItemRarity rarity) {
    return Gold(idleReward, kNormalLevelFactor.at(static_cast<size_t>(lv) - 1), rarity);
}
int ConfigBounty::GetGoldEliteReward(const ConfigIdleRewardRecord& idleReward, int lv, ItemRarity rarity) {
    return Gold(idleReward, kEliteLevelFactor.at(static_cast<size_t>(lv) - 1), rarity);
}
BountyReward ConfigBounty::GetNormalReward(ItemRarity rarity) {
    return OfRarity(GameConfigManager::configBounty->normalRewards_, rarity);
}
BountyReward ConfigBounty::GetEliteReward(ItemRarity rarity) {
    return OfRarity(GameConfigManager::configBounty->eliteRewards_, rarity);
}
int ConfigBounty::GetDuration(ItemRarity rarity) {
    return OfRarity(GameConfigManager::configBounty->durations_, rarity);
}
bool ConfigBounty::IsMaxLevel(int level) {
    auto levels = GameConfigManager::configBounty->Records();
    return level == (levels.empty() ? 8 : levels.back()->level);
}

int ConfigBountyQuestName::RandomQuestName() const {
    const auto* name = Extensions::GetRandom(Records(), GenericExtension::rng());
    return name ? name->id : 0;
}

}  // namespace talvenor
