#pragma once

#include <array>
#include <memory>
#include <string_view>

namespace talvenor {

struct ConfigQuestChestRecord;
struct GiftPack;
struct KeyActivity;
struct QuestLineModel;

/// The names of the quest lines in requests, tables and screens.
struct QuestLineName {
    static constexpr std::string_view DAILY = "daily", WEEKLY = "weekly", PROGRESS = "progress";
    static constexpr std::string_view BOOT_CAMP_DAY_1 = "bootcamp_1", BOOT_CAMP_DAY_2 = "bootcamp_2",
                                      BOOT_CAMP_DAY_3 = "bootcamp_3", BOOT_CAMP_DAY_4 = "bootcamp_4",
                                      BOOT_CAMP_DAY_5 = "bootcamp_5";
};

/// Where a quest line is kept in the player's data, and its number in messages.
struct QuestLinePlace {
    std::string_view name;
    std::shared_ptr<QuestLineModel> KeyActivity::*line;
    int entity;       // a SyncEntityName
    int bootCampDay;  // 1 to 5; 0 for all others

    /// Returns the place of a quest line, or null for an unknown name.
    static const QuestLinePlace* Find(std::string_view name);
    static const std::array<QuestLinePlace, 8>& All();
};

/// Returns whether a line's quests bring points, which open its chests.
bool HasChests(std::string_view line);

/// Returns whether a line has a finished quest that isn't claimed yet, or a chest that its points can open.
bool HasClaimable(const QuestLineModel& line, std::string_view name, int stage);

/// Returns the contents of a chest, without points for passes and items of events.
GiftPack ChestReward(const ConfigQuestChestRecord& chest);

}  // namespace talvenor
