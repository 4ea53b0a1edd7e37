#pragma once

#include <cstdint>
#include <string>

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigSingleValueRecord {
    int id = 0;
    std::string name;
    int isNumber = 0;  // 1: a whole number, 2: a decimal one, else a text
    std::string value;
};

/// Numbers and texts that designers balance, by name. The first value that a name ever got stays for the life
/// of the process, so a later table only adds names.
class ConfigSingleValue : public ZKConfigDataTable<ConfigSingleValueRecord, &ConfigSingleValueRecord::id> {
public:
    const ConfigSingleValueRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }

    static int GetIntValue(std::string_view name, int defaultValue = INT32_MAX);
    static float GetFloatValue(std::string_view name, float defaultValue = 1);
    static std::string GetStringValue(std::string_view name);

protected:
    void RebuildIndex() override;
};

namespace ConfigSingleValueName {
inline constexpr std::string_view RENAME_GEM_COST = "RENAME_GEM_COST";
inline constexpr std::string_view INVESTMENT_PACK_PRODUCT_ID = "INVESTMENT_PACK_PRODUCT_ID";
inline constexpr std::string_view INVESTMENT_GAIN_VIP_EXP = "INVESTMENT_GAIN_VIP_EXP";
inline constexpr std::string_view DUNGEON_BOSS_HP_MUL = "DUNGEON_BOSS_HP_MUL";
inline constexpr std::string_view DUNGEON_BOSS_CRIT_CHANCE = "DUNGEON_BOSS_CRIT_CHANCE";
inline constexpr std::string_view INVESTMENT_PACK2_PRODUCT_ID = "INVESTMENT_PACK2_PRODUCT_ID";
inline constexpr std::string_view INVESTMENT_PACK3_PRODUCT_ID = "INVESTMENT_PACK3_PRODUCT_ID";
inline constexpr std::string_view RESET_ELDER_TREE_SKILL = "RESET_ELDER_TREE_SKILL";
inline constexpr std::string_view BOSS_EVENT_FACTOR_HP = "BOSS_EVENT_FACTOR_HP";
inline constexpr std::string_view BOSS_EVENT_FACTOR_LEVEL = "BOSS_EVENT_FACTOR_LEVEL";
inline constexpr std::string_view BOSS_EVENT_EXTRA_LEVEL = "BOSS_EVENT_EXTRA_LEVEL";
inline constexpr std::string_view NUM_OF_REQUIRED_HERO_PACK = "NUM_OF_REQUIRED_HERO_PACK";
inline constexpr std::string_view BOSS_EVENT_MAX_LEVEL = "BOSS_EVENT_MAX_LEVEL";
inline constexpr std::string_view CASTLE_LORD_TICKET_BUNDLE = "CASTLE_LORD_TICKET_BUNDLE";
inline constexpr std::string_view ADS_WHEEL_ARENA_MAX_CLAIM = "ADS_WHEEL_ARENA_MAX_CLAIM";
inline constexpr std::string_view ADS_WHEEL_DUNGEON_MAX_CLAIM = "ADS_WHEEL_DUNGEON_MAX_CLAIM";
inline constexpr std::string_view ADS_WHEEL_TOURNAMENT_MAX_CLAIM = "ADS_WHEEL_TOURNAMENT_MAX_CLAIM";
inline constexpr std::string_view CLAN_EXP_OF_CHECK_IN = "CLAN_EXP_OF_CHECK_IN";
inline constexpr std::string_view HUNTING_POINTS_OF_CHECK_IN = "HUNTING_POINTS_OF_CHECK_IN";
inline constexpr std::string_view CLAN_EXP_OF_BOSS_FIGHT = "CLAN_EXP_OF_BOSS_FIGHT";
inline constexpr std::string_view EVENT_ITEMS_OF_CLAN_BOSS = "EVENT_ITEMS_OF_CLAN_BOSS";
inline constexpr std::string_view CRUSADE_POINTS_OF_VICTORY = "CRUSADE_POINTS_OF_VICTORY";
inline constexpr std::string_view GLORIUS_POINTS_OF_MATCH = "GLORIUS_POINTS_OF_MATCH";
inline constexpr std::string_view FRIEND_POINTS_OF_LOAN = "FRIEND_POINTS_OF_LOAN";
inline constexpr std::string_view FRIEND_POINTS_OF_TRAIL_HELP = "FRIEND_POINTS_OF_TRAIL_HELP";
inline constexpr std::string_view DUNGEON_STAGE_PERCENT = "DUNGEON_STAGE_PERCENT";
inline constexpr std::string_view DUNGEON_STAGE_PERCENT_OF_CHAPTER = "DUNGEON_STAGE_PERCENT_OF_CHAPTER";
inline constexpr std::string_view DUNGEON_EPIC_RUNE = "DUNGEON_EPIC_RUNE";
inline constexpr std::string_view DUNGEON_LEGENDARY_RUNE = "DUNGEON_LEGENDARY_RUNE";
inline constexpr std::string_view DUNGEON_BETTER_RUNES_OF_FLOOR = "DUNGEON_BETTER_RUNES_OF_FLOOR";
inline constexpr std::string_view EVENTS_OF_WEEKS = "EVENTS_OF_WEEKS";  // "Lunar,WorldBoss;Matrix;..."
}  // namespace ConfigSingleValueName

}  // namespace talvenor
