#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/math/Vector.h"
#include "model/items/ItemConsumableType.h"
#include "model/items/ItemRarity.h"
#include "model/items/ItemRewardType.h"

namespace talvenor {

enum class LeagueTournament : int;
struct ConfigHeroRecord;

/// What screens ask again and again: what an item is called, how a number or a time is written, in which
/// colour. Terms are translated on the way.
namespace GameUtils {

// Items.

/// Chests with what so many hours of idling bring.
bool IsConsumableItemWithTime(ItemConsumableType itemType);

std::string GetNameItemConsumable(ItemConsumableType type);
std::string GetTimeItemConsumable(ItemConsumableType type);
std::string GetTimeItemConsumableWithNoName(ItemConsumableType type);
std::string GetTypeItemConsumable(ItemConsumableType type);
std::string GetDescriptionItemConsumable(ItemConsumableType type);
std::string GetNameHero(const ConfigHeroRecord& hero);
std::string GetNameItemReward(ItemRewardType type, std::string_view itemId);
std::string GetTypeItemReward(ItemRewardType type);
std::string GetDescriptionItemReward(ItemRewardType type, std::string_view itemId);
/// The number of a currency's picture in texts.
int GetCurrencyIndexInText(std::string_view currencyId);

std::string GetItemRarityColorCode(ItemRarity rarity);
std::string GetStringRarityByInt(int rarity);
/// In its colour.
std::string GetItemRarityText(ItemRarity rarity);
Color GetItemColorByRarity(ItemRarity rarity, float alpha = 1);
inline Color GetItemColorByRarity(int rarity, float alpha = 1) {
    return GetItemColorByRarity(static_cast<ItemRarity>(rarity), alpha);
}

// Numbers.

/// "150K", "12M"; nothing for 1 unless it shall be shown.
std::string MinimizeValue(int value, bool showNumberOne = true);
std::string MinimizeValue(uint64_t value, bool showNumberOne = true);
/// "2M" only where nothing is lost: "1500K", "1234".
std::string MinimizePrice(int value);
/// "5/10", what the player has in red when it doesn't reach; with `reverse` when it does.
std::string MakeOweAndRequireText(int former, int latter, bool reverse = false, bool showNumberOne = true);
std::string MakeCustomOwnRequireText(int former, int latter, std::string_view normalColor,
                                     std::string_view highlightColor, bool reverse = false);
/// "12-3" for stage 1203.
std::string GetStageName(int stage);

// Times.

/// A countdown as the player's language has it.
std::string GetStringTimeByTotalSeconds(int totalSeconds);
std::string GetStringTimeByTotalSeconds_Default(int totalSeconds);
std::string GetStringTimeByTotalSeconds_Chinese(int totalSeconds, bool showSecond = true);
/// How long ago something was.
std::string GetStringTimeByTotalSecondsForChat(int64_t totalSecond);
/// The same, but never more than so many days.
std::string GetRestrictedStringTimeByTotalSecond(int64_t totalSecond, int day);
std::string GetStringTimeSpan(int totalSeconds);

// Colours, languages.

/// White when the text is no colour.
Color GetColorByStringHex(std::string_view hex);
Color GetTextColorByPosibility(bool isPositive, float alpha = 1);
Color GetColorByLeague(LeagueTournament league);
bool IsUsingChinese();

}  // namespace GameUtils
}  // namespace talvenor
