/*
 * Defines the messages for three kinds of boss battle. A Lunar or Naga battle takes three
 * exchanges: start, complete, which sends the damage and gets a gift, and confirm, which sends a
 * gift together with the battle's log. A world boss battle takes two, because its log is sent on
 * completion; it adds requests for a refresh, rewards, a leaderboard and an item total. All three
 * can fetch the battle logs of a server. Requests and answers name each other as template
 * arguments, so each pair is fixed at compile time.
 */
#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

// Declarations are enough for these five types, because the messages hold them through
// std::shared_ptr.
struct EventWorldBossLog;
struct EventWorldBossPlayerInfo;
struct GiftPack;
struct LunarBossBattleLog;
struct NagaBossBattleLog;

// The FT_ commands belong to the Naga boss messages. Their numbers do not follow the course of a
// battle: FT_BOSS_START is 2505, but FT_COMPLETE_BOSS is 2503. LUNAR_BOSS_BATTLE_LOG is set to
// 2104 explicitly, which leaves 2103 out; without that it would follow 2102 directly.
COMMANDS(Boss, LUNAR_BOSS_START = 2100, LUNAR_BOSS_COMPLETE, LUNAR_BOSS_CONFIRM_REWARD,
         LUNAR_BOSS_BATTLE_LOG = 2104, FT_COMPLETE_BOSS = 2503, FT_BOSS_CONFIRM_REWARD, FT_BOSS_START,
         FT_GET_BOSS_LOG, WORLD_BOSS_BATTLE_START = 5000, WORLD_BOSS_BATTLE_COMPLETE,
         WORLD_BOSS_BATTLE_REFRESH, WORLD_BOSS_BATTLE_LOG, WORLD_BOSS_CLAIM_REWARD, WORLD_BOSS_LEADERBOARD,
         WORLD_BOSS_TOTAL_ITEM)

struct LunarBossStartBattleRequest
    : Request<NetAPICommand::LUNAR_BOSS_START, struct LunarBossStartBattleResponse> {
    // The boss is given by id and by name, while the world boss is given by name alone.
    int bossId = 0;
    Text bossName;
};
struct LunarBossStartBattleResponse : Response<LunarBossStartBattleRequest> {};

struct LunarBossCompleteBattleRequest
    : Request<NetAPICommand::LUNAR_BOSS_COMPLETE, struct LunarBossCompleteBattleResponse> {
    float percentDealt = 0;  // of the damage that kills the boss
};
struct LunarBossCompleteBattleResponse : Response<LunarBossCompleteBattleRequest> {
    // Null until the answer is filled in. It is of the type that the confirm request takes.
    std::shared_ptr<GiftPack> gift;
};

// Ends the battle's exchanges. The log travels here and not with LunarBossCompleteBattleRequest,
// so a battle that is never confirmed sends no log through these messages.
struct LunarBossConfirmRewardRequest
    : Request<NetAPICommand::LUNAR_BOSS_CONFIRM_REWARD, struct LunarBossConfirmRewardResponse> {
    std::shared_ptr<GiftPack> gift;
    std::shared_ptr<LunarBossBattleLog> battleLog;
};
struct LunarBossConfirmRewardResponse : Response<LunarBossConfirmRewardRequest> {};

/// Gets an answer, although its header says MESSAGE.
struct LunarBossGetBattleLogRequest
    : Request<NetAPICommand::LUNAR_BOSS_BATTLE_LOG, struct LunarBossGetBattleLogResponse, ENetType::MESSAGE> {
    // Chooses whose logs to fetch by the number of a game server, not by a player.
    int server = 0;
};
struct LunarBossGetBattleLogResponse : Response<LunarBossGetBattleLogRequest> {
    // The order of the entries is not fixed by this type.
    List<std::shared_ptr<LunarBossBattleLog>> battleLogs;
};

// Sends no boss id or log; the share of damage is all that it adds to its command.
struct NagaBossCompleteBattleRequest
    : Request<NetAPICommand::FT_COMPLETE_BOSS, struct NagaBossCompleteBattleResponse> {
    float percentDealt = 0;  // of the damage that kills the boss
};
struct NagaBossCompleteBattleResponse : Response<NagaBossCompleteBattleRequest> {
    std::shared_ptr<GiftPack> gift;
};

// Like the Lunar one, it sends the gift along with the log, but the log is of the Naga type, so
// the two requests cannot share one struct.
struct NagaBossConfirmRewardRequest
    : Request<NetAPICommand::FT_BOSS_CONFIRM_REWARD, struct NagaBossConfirmRewardResponse> {
    std::shared_ptr<GiftPack> gift;
    std::shared_ptr<NagaBossBattleLog> battleLog;
};
struct NagaBossConfirmRewardResponse : Response<NagaBossConfirmRewardRequest> {};

// Defined below the complete and confirm messages, although it opens the battle.
struct NagaBossStartBattleRequest
    : Request<NetAPICommand::FT_BOSS_START, struct NagaBossStartBattleResponse> {
    int bossId = 0;
    Text bossName;
};
struct NagaBossStartBattleResponse : Response<NagaBossStartBattleRequest> {};

/// Gets an answer, although its header says MESSAGE.
struct NagaBossGetBattleLogRequest
    : Request<NetAPICommand::FT_GET_BOSS_LOG, struct NagaBossGetBattleLogResponse, ENetType::MESSAGE> {
    int server = 0;
};
struct NagaBossGetBattleLogResponse : Response<NagaBossGetBattleLogRequest> {
    // An answer without logs leaves this list empty, not null.
    List<std::shared_ptr<NagaBossBattleLog>> battleLogs;
};

struct WorldBossStartBattleRequest
    : Request<NetAPICommand::WORLD_BOSS_BATTLE_START, struct WorldBossStartBattleResponse> {
    // The sole key to the boss in this request, as there is no bossId.
    Text bossName;
};
struct WorldBossStartBattleResponse : Response<WorldBossStartBattleRequest> {};

// Does in one step what takes the other bosses a complete and a confirm request.
struct WorldBossBattleCompleteRequest
    : Request<NetAPICommand::WORLD_BOSS_BATTLE_COMPLETE, struct WorldBossBattleCompleteResponse> {
    float percentDealt = 0;  // of the damage that kills the boss
    std::shared_ptr<EventWorldBossLog> battleLog;
};
struct WorldBossBattleCompleteResponse : Response<WorldBossBattleCompleteRequest> {
    // No later message here sends this gift back, unlike those of the Lunar and Naga bosses.
    std::shared_ptr<GiftPack> gift;
};

struct WorldBossRefreshRequest
    : Request<NetAPICommand::WORLD_BOSS_BATTLE_REFRESH, struct WorldBossRefreshResponse> {};
struct WorldBossRefreshResponse : Response<WorldBossRefreshRequest> {};

// Keeps the default header type of Request, whereas the Lunar and Naga log requests set
// ENetType::MESSAGE.
struct WorldBossGetBattleLogRequest
    : Request<NetAPICommand::WORLD_BOSS_BATTLE_LOG, struct WorldBossGetBattleLogResponse> {
    int server = 0;
};
struct WorldBossGetBattleLogResponse : Response<WorldBossGetBattleLogRequest> {
    List<std::shared_ptr<EventWorldBossLog>> battleLogs;
};

struct WorldBossClaimRewardRequest
    : Request<NetAPICommand::WORLD_BOSS_CLAIM_REWARD, struct WorldBossClaimRewardResponse> {
    // As a name it survives a renumbering of RewardType, but not a renaming of its entries.
    Text rewardType;  // the name of a RewardType
    // Is read together with rewardType, so the same id can occur under several types.
    int rewardId = 0;
};
struct WorldBossClaimRewardResponse : Response<WorldBossClaimRewardRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct WorldBossGetLeaderboardRequest
    : Request<NetAPICommand::WORLD_BOSS_LEADERBOARD, struct WorldBossGetLeaderboardResponse> {};
struct WorldBossGetLeaderboardResponse : Response<WorldBossGetLeaderboardRequest> {
    // Keyed by rank, so the best player is found under 1, and 0 is not a rank.
    Map<int, std::shared_ptr<EventWorldBossPlayerInfo>> listCached;  // by rank, from 1
};

struct WorldBossGetTotalItemRequest
    : Request<NetAPICommand::WORLD_BOSS_TOTAL_ITEM, struct WorldBossGetTotalItemResponse> {};
struct WorldBossGetTotalItemResponse : Response<WorldBossGetTotalItemRequest> {
    // A single total, with no split by kind of item.
    int totalItem = 0;
};

}  // namespace talvenor
