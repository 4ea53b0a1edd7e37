#pragma once

#include <array>
#include <memory>
#include <string_view>

namespace talvenor {

struct ConfigQuestChestRecord;
struct GiftPack;
struct KeyActivity;
struct QuestLineModel;

/// What requests, tables and screens call the lines.
struct QuestLineName {
    static constexpr std::string_view DAILY = "daily", WEEKLY = "weekly", PROGRESS = "progress";
    static constexpr std::string_view BOOT_CAMP_DAY_1 = "bootcamp_1", BOOT_CAMP_DAY_2 = "bootcamp_2",
                                      BOOT_CAMP_DAY_3 = "bootcamp_3", BOOT_CAMP_DAY_4 = "bootcamp_4",
                                      BOOT_CAMP_DAY_5 = "bootcamp_5";
};

/// Where the player's data keep a line, and under which number it is sent.
struct QuestLinePlace {
    std::string_view name;
    std::shared_ptr<QuestLineModel> KeyActivity::*line;
    int entity;       // a SyncEntityName
    int bootCampDay;  // 1 to 5; 0 for all others

    /// Null for a name that no line has.
    static const QuestLinePlace* Find(std::string_view name);
    static const std::array<QuestLinePlace, 8>& All();
};

/// Whether a line's quests bring points, which open its chests.
bool HasChests(std::string_view line);

/// Whether a quest of a line is done, or its points suffice for a chest, and nobody has fetched it yet.
bool HasClaimable(const QuestLineModel& line, std::string_view name, int stage);

/// What a chest holds, as a bundle that grids show.
GiftPack ChestReward(const ConfigQuestChestRecord& chest);

}  // namespace talvenor
