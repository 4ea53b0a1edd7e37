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

/// Texts that many screens need: the names of items, how to write numbers and times, and colours. Most names
/// come translated.
namespace GameUtils {

// Items.

/// Returns true for items that hold what a number of idle hours bring.
bool IsConsumableItemWithTime(ItemConsumableType itemType);

std::string GetNameItemConsumable(ItemConsumableType type);
std::string GetTimeItemConsumable(ItemConsumableType type);
std::string GetTimeItemConsumableWithNoName(ItemConsumableType type);
std::string GetTypeItemConsumable(ItemConsumableType type);
std::string GetDescriptionItemConsumable(ItemConsumableType type);
std::string GetNameHero(const ConfigHeroRecord& hero);
std::string GetNameItemReward(ItemRewardType type, std::string_view itemId);
std::string GetTypeItemReward(ItemRewardType type, std::string_view itemId);
std::string GetDescriptionItemReward(ItemRewardType type, std::string_view itemId);
/// Returns the number of a currency's picture for use within texts.
int GetCurrencyIndexInText(std::string_view currencyId);

std::string GetItemRarityColorCode(ItemRarity rarity);
/// Returns a rarity's name as pictures have it, such as "immortal". Text keys have it in capitals.
std::string GetStringRarityByInt(int rarity);
/// Returns a rarity's name in its colour.
std::string GetItemRarityText(ItemRarity rarity);
Color GetItemColorByRarity(ItemRarity rarity, float alpha = 1);
inline Color GetItemColorByRarity(int rarity, float alpha = 1) {
    return GetItemColorByRarity(static_cast<ItemRarity>(rarity), alpha);
}

// Numbers.

/// Returns a short text, such as "150K" or "12M". It is empty for 1 unless `showNumberOne` is set.
std::string MinimizeValue(int value, bool showNumberOne = true);
std::string MinimizeValue(uint64_t value, bool showNumberOne = true);
/// Shortens a price only if it stays exact: "2M", but "1500K" and "1234".
std::string MinimizePrice(int value);
/// Returns a text such as "5/10". The first number is red if it is too small, or with `reverse` if it is
/// large enough.
std::string MakeOweAndRequireText(int former, int latter, bool reverse = false, bool showNumberOne = true);
std::string MakeCustomOwnRequireText(int former, int latter, std::string_view normalColor,
                                     std::string_view highlightColor, bool reverse = false);
/// Returns "12-3" for stage 1203, or "12-03" if the second number must have two digits.
std::string GetStageName(int stage, int digits = 1);

// Times.

/// Writes a countdown in the way that is usual in the player's language.
std::string GetStringTimeByTotalSeconds(int totalSeconds);
std::string GetStringTimeByTotalSeconds_Default(int totalSeconds);
std::string GetStringTimeByTotalSeconds_Chinese(int totalSeconds, bool showSecond = true);
/// Returns how long ago something was.
std::string GetStringTimeByTotalSecondsForChat(int64_t totalSecond);
/// Returns the same, but never more than `day` days.
std::string GetRestrictedStringTimeByTotalSecond(int64_t totalSecond, int day);
std::string GetStringTimeSpan(int totalSeconds);

// Colours, languages.

/// Returns white if the text isn't a colour.
Color GetColorByStringHex(std::string_view hex);
Color GetTextColorByPosibility(bool isPositive, float alpha = 1);
Color GetColorByLeague(LeagueTournament league);
bool IsUsingChinese();

}  // namespace GameUtils
}  // namespace talvenor
