#pragma once

#include "engine/text/KnownText.h"

namespace talvenor::backend {

/// What players do that quests and events count. The tables of content use the same names.
inline constexpr std::string_view kActionNames[] = {
    "ARENA_BATTLE",    "ARENA_WIN",         "ASCEND_HERO",     "BOUNTY_HUNTER",  "CAMPAIGN_BATTLE",
    "CLAN_BOSS",       "COLLECT_AFK",       "DAILY_DEAL",      "DUNGEON_BATTLE", "DUNGEON_COMPLETED",
    "DUNGEON_FLOOR_1", "DUNGEON_FLOOR_2",   "DUNGEON_FLOOR_3", "ENHANCE_GEAR",   "FAST_REWARD",
    "LEVEL_UP_HERO",   "SEND_FRIEND_POINT", "SHARE_HERO",      "SPEND_GEM",      "SUMMON_EPIC_HERO",
    "SUMMON_HERO",     "TOWER_BATTLE"};

using ActionName = KnownText<kActionNames>;

}  // namespace talvenor::backend
