/*
 * Describes the clan war message types by tying their fields to numbers counted from 0 in each
 * type, and shortens war chat text in one method. A base is addressed by the pair tower and
 * defenseBase, which sits at 0 and 1 in the assign, switch, withdraw and battle requests alike.
 * The read requests in the middle mostly carry no fields and are answered by a single data entry.
 */
#include "net/messages/ClanWarMessages.h"

#include "battle/PFBattleLogInfo.h"
#include "engine/describe/Describe.h"
#include "engine/values/Utf16.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "social/clan/ClanChat.h"
#include "social/clan/ClanWar.h"

namespace talvenor {

// Cuts textMessage as ClanChatRequest does, with the same limit of 80. The stored text stays
// whole, and the view returned is valid no longer than the characters it refers to.
std::string_view ClanWarSendChatRequest::GetValidMessage() const { return Utf16Prefix(textMessage, 80); }

DESCRIBE(ClanWarUpdateMessageServer, Member<&ClanWarUpdateMessageServer::clanWar>(0),
         Member<&ClanWarUpdateMessageServer::opponentBattleData>(1));
DESCRIBE(ClanWarChatMessageServer, Member<&ClanWarChatMessageServer::contents>(0));
DESCRIBE(ClanWarAssignDefenseBaseRequest, Member<&ClanWarAssignDefenseBaseRequest::tower>(0),
         Member<&ClanWarAssignDefenseBaseRequest::defenseBase>(1),
         Member<&ClanWarAssignDefenseBaseRequest::listHeroes>(2));
DESCRIBE(ClanWarAssignDefenseBaseResponse);
// Holds two base addresses: the first pair at 0 and 1, the target pair at 2 and 3. Keep each tower
// next to its own base when editing, since swapping 1 and 3 would mix the two addresses.
DESCRIBE(ClanWarSwitchAssignBaseRequest, Member<&ClanWarSwitchAssignBaseRequest::tower>(0),
         Member<&ClanWarSwitchAssignBaseRequest::defenseBase>(1),
         Member<&ClanWarSwitchAssignBaseRequest::towerTarget>(2),
         Member<&ClanWarSwitchAssignBaseRequest::defenseBaseTarget>(3));
DESCRIBE(ClanWarSwitchAssignBaseResponse);
DESCRIBE(ClanWarWithdrawRequest, Member<&ClanWarWithdrawRequest::tower>(0),
         Member<&ClanWarWithdrawRequest::defenseBase>(1));
DESCRIBE(ClanWarWithdrawResponse);
DESCRIBE(ClanWarBattleBeginRequest, Member<&ClanWarBattleBeginRequest::tower>(0),
         Member<&ClanWarBattleBeginRequest::defenseBase>(1));
DESCRIBE(ClanWarBattleBeginResponse, Member<&ClanWarBattleBeginResponse::battleId>(0));
// Repeats tower and defenseBase from the begin request; the battleId of the begin response is not
// among these entries.
DESCRIBE(ClanWarBattleCompletedRequest, Member<&ClanWarBattleCompletedRequest::tower>(0),
         Member<&ClanWarBattleCompletedRequest::defenseBase>(1),
         Member<&ClanWarBattleCompletedRequest::result>(2),
         Member<&ClanWarBattleCompletedRequest::listHeroesStatus>(3),
         Member<&ClanWarBattleCompletedRequest::battleLog>(4));
DESCRIBE(ClanWarBattleCompletedResponse, Member<&ClanWarBattleCompletedResponse::rewardPrestigePoint>(0),
         Member<&ClanWarBattleCompletedResponse::rewardConquestPoint>(1),
         Member<&ClanWarBattleCompletedResponse::defBaseConquestPoint>(2));
DESCRIBE(ClanWarGetLeaderboardRequest);
DESCRIBE(ClanWarGetLeaderboardResponse, Member<&ClanWarGetLeaderboardResponse::data>(0));
DESCRIBE(ClanWarGetHallOfFameRequest);
DESCRIBE(ClanWarGetHallOfFameResponse, Member<&ClanWarGetHallOfFameResponse::data>(0));
DESCRIBE(ClanWarGetLogMemberStatusRequest);
DESCRIBE(ClanWarGetLogMemberStatusResponse, Member<&ClanWarGetLogMemberStatusResponse::data>(0));
// The one request among these five lookups with a field. It is called towerId, not tower as in the
// base requests.
DESCRIBE(ClanWarGetWarLogRequest, Member<&ClanWarGetWarLogRequest::towerId>(0));
DESCRIBE(ClanWarGetWarLogResponse, Member<&ClanWarGetWarLogResponse::data>(0));
DESCRIBE(ClanWarGetWarResultRequest);
DESCRIBE(ClanWarGetWarResultResponse, Member<&ClanWarGetWarResultResponse::data>(0));
DESCRIBE(ClanWarGetDataRequest);
// Player and opponent data are separate entries, and the chat history comes in the same response.
DESCRIBE(ClanWarGetDataResponse, Member<&ClanWarGetDataResponse::playerData>(0),
         Member<&ClanWarGetDataResponse::opponentData>(1), Member<&ClanWarGetDataResponse::chatHistory>(2));
DESCRIBE(ClanWarUpdateWarResultRequest);
DESCRIBE(ClanWarUpdateWarResultResponse);
DESCRIBE(ClanWarSendChatRequest, Member<&ClanWarSendChatRequest::textMessage>(0),
         Member<&ClanWarSendChatRequest::emote>(1));
DESCRIBE(ClanWarSendChatResponse);

}  // namespace talvenor
