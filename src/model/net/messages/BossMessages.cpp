/*
 * Describes the messages of the Lunar, Naga and world boss battles, numbering the members from 0
 * within each type. The Lunar and Naga lists match each other number for number, while the world
 * boss has lists of its own. The boss logs, the leaderboard entry and GiftPack are included in
 * full here, as the header only declares them.
 */
#include "model/net/messages/BossMessages.h"

#include "engine/describe/Describe.h"
#include "model/battle/BossBattleLog.h"
#include "model/events/WorldBoss.h"
#include "model/items/GiftPack.h"

namespace talvenor {

DESCRIBE(LunarBossStartBattleRequest, Member<&Self::bossId>(0), Member<&Self::bossName>(1));
DESCRIBE(LunarBossStartBattleResponse);
DESCRIBE(LunarBossCompleteBattleRequest, Member<&Self::percentDealt>(0));
DESCRIBE(LunarBossCompleteBattleResponse, Member<&Self::gift>(0));
// The gift from the completed battle is 0 and the log of that battle is 1;
// NagaBossConfirmRewardRequest is numbered alike.
DESCRIBE(LunarBossConfirmRewardRequest, Member<&Self::gift>(0), Member<&Self::battleLog>(1));
DESCRIBE(LunarBossConfirmRewardResponse);
DESCRIBE(LunarBossGetBattleLogRequest, Member<&Self::server>(0));
DESCRIBE(LunarBossGetBattleLogResponse, Member<&Self::battleLogs>(0));
DESCRIBE(NagaBossCompleteBattleRequest, Member<&Self::percentDealt>(0));
DESCRIBE(NagaBossCompleteBattleResponse, Member<&Self::gift>(0));
DESCRIBE(NagaBossConfirmRewardRequest, Member<&Self::gift>(0), Member<&Self::battleLog>(1));
DESCRIBE(NagaBossConfirmRewardResponse);
DESCRIBE(NagaBossStartBattleRequest, Member<&Self::bossId>(0), Member<&Self::bossName>(1));
DESCRIBE(NagaBossStartBattleResponse);
DESCRIBE(NagaBossGetBattleLogRequest, Member<&Self::server>(0));
DESCRIBE(NagaBossGetBattleLogResponse, Member<&Self::battleLogs>(0));
// The name is 0 here, but 1 in the Lunar and Naga start requests, where bossId comes first.
DESCRIBE(WorldBossStartBattleRequest, Member<&Self::bossName>(0));
DESCRIBE(WorldBossStartBattleResponse);
// The log goes along with the damage, since the world boss has no confirm request that could bring
// it later.
DESCRIBE(WorldBossBattleCompleteRequest, Member<&Self::percentDealt>(0), Member<&Self::battleLog>(1));
DESCRIBE(WorldBossBattleCompleteResponse, Member<&Self::gift>(0));
DESCRIBE(WorldBossRefreshRequest);
DESCRIBE(WorldBossRefreshResponse);
DESCRIBE(WorldBossGetBattleLogRequest, Member<&Self::server>(0));
DESCRIBE(WorldBossGetBattleLogResponse, Member<&Self::battleLogs>(0));
DESCRIBE(WorldBossClaimRewardRequest, Member<&Self::rewardType>(0), Member<&Self::rewardId>(1));
DESCRIBE(WorldBossClaimRewardResponse, Member<&Self::giftPack>(0));
DESCRIBE(WorldBossGetLeaderboardRequest);
DESCRIBE(WorldBossGetLeaderboardResponse, Member<&Self::listCached>(0));
DESCRIBE(WorldBossGetTotalItemRequest);
DESCRIBE(WorldBossGetTotalItemResponse, Member<&Self::totalItem>(0));

}  // namespace talvenor
