/*
 * Describes the messages of three boss events. Lunar and Naga battles take three steps: start,
 * complete, which sends the damage share and gets a gift back, and confirm, which sends a gift
 * together with the battle log. The world boss has no confirm step and sends its log on
 * completion. Each event also has messages that fetch battle logs for a server.
 */
#include "net/messages/BossMessages.h"

#include "battle/BossBattleLog.h"
#include "engine/describe/Describe.h"
#include "events/WorldBoss.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(LunarBossStartBattleRequest, Member<&LunarBossStartBattleRequest::bossId>(0),
         Member<&LunarBossStartBattleRequest::bossName>(1));
DESCRIBE(LunarBossStartBattleResponse);
DESCRIBE(LunarBossCompleteBattleRequest, Member<&LunarBossCompleteBattleRequest::percentDealt>(0));
DESCRIBE(LunarBossCompleteBattleResponse, Member<&LunarBossCompleteBattleResponse::gift>(0));
// The log travels with the confirmation here, not with the completed battle, whose request holds
// percentDealt alone.
DESCRIBE(LunarBossConfirmRewardRequest, Member<&LunarBossConfirmRewardRequest::gift>(0),
         Member<&LunarBossConfirmRewardRequest::battleLog>(1));
DESCRIBE(LunarBossConfirmRewardResponse);
DESCRIBE(LunarBossGetBattleLogRequest, Member<&LunarBossGetBattleLogRequest::server>(0));
DESCRIBE(LunarBossGetBattleLogResponse, Member<&LunarBossGetBattleLogResponse::battleLogs>(0));
// The Naga messages repeat the fields and numbers of the Lunar ones, so the two sets are best
// changed together.
DESCRIBE(NagaBossCompleteBattleRequest, Member<&NagaBossCompleteBattleRequest::percentDealt>(0));
DESCRIBE(NagaBossCompleteBattleResponse, Member<&NagaBossCompleteBattleResponse::gift>(0));
DESCRIBE(NagaBossConfirmRewardRequest, Member<&NagaBossConfirmRewardRequest::gift>(0),
         Member<&NagaBossConfirmRewardRequest::battleLog>(1));
DESCRIBE(NagaBossConfirmRewardResponse);
DESCRIBE(NagaBossStartBattleRequest, Member<&NagaBossStartBattleRequest::bossId>(0),
         Member<&NagaBossStartBattleRequest::bossName>(1));
DESCRIBE(NagaBossStartBattleResponse);
DESCRIBE(NagaBossGetBattleLogRequest, Member<&NagaBossGetBattleLogRequest::server>(0));
DESCRIBE(NagaBossGetBattleLogResponse, Member<&NagaBossGetBattleLogResponse::battleLogs>(0));
// Without a bossId, bossName moves up to 0; in the Lunar and Naga start requests it is 1.
DESCRIBE(WorldBossStartBattleRequest, Member<&WorldBossStartBattleRequest::bossName>(0));
DESCRIBE(WorldBossStartBattleResponse);
// Sends in one message what the other two bosses split between complete and confirm, so the log is
// number 1 beside the damage share.
DESCRIBE(WorldBossBattleCompleteRequest, Member<&WorldBossBattleCompleteRequest::percentDealt>(0),
         Member<&WorldBossBattleCompleteRequest::battleLog>(1));
DESCRIBE(WorldBossBattleCompleteResponse, Member<&WorldBossBattleCompleteResponse::gift>(0));
DESCRIBE(WorldBossRefreshRequest);
DESCRIBE(WorldBossRefreshResponse);
DESCRIBE(WorldBossGetBattleLogRequest, Member<&WorldBossGetBattleLogRequest::server>(0));
DESCRIBE(WorldBossGetBattleLogResponse, Member<&WorldBossGetBattleLogResponse::battleLogs>(0));
// Names a reward by type and id together, in that order.
DESCRIBE(WorldBossClaimRewardRequest, Member<&WorldBossClaimRewardRequest::rewardType>(0),
         Member<&WorldBossClaimRewardRequest::rewardId>(1));
DESCRIBE(WorldBossClaimRewardResponse, Member<&WorldBossClaimRewardResponse::giftPack>(0));
DESCRIBE(WorldBossGetLeaderboardRequest);
DESCRIBE(WorldBossGetLeaderboardResponse, Member<&WorldBossGetLeaderboardResponse::listCached>(0));
DESCRIBE(WorldBossGetTotalItemRequest);
DESCRIBE(WorldBossGetTotalItemResponse, Member<&WorldBossGetTotalItemResponse::totalItem>(0));

}  // namespace talvenor
