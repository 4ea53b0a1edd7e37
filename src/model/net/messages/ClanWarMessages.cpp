/*
 * Describes the members of each clan war message and cuts a chat text down to the length that the
 * chat allows. Each member is paired with a number that counts from 0 within its message, so the
 * order in the struct plays no part. A member added to a struct has to be listed here as well. The
 * header only forward declares the model types behind its pointers, and their headers are included
 * here.
 */
#include "model/net/messages/ClanWarMessages.h"

#include "engine/describe/Describe.h"
#include "engine/values/Utf16.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanChat.h"
#include "model/social/ClanWar.h"

namespace talvenor {

// Leaves textMessage as it is and returns only the part within the limit. The limit comes from
// ChatMessage, so it isn't repeated here. A string_view owns no characters: use the result only
// while this request lives and its text is unchanged, or copy it.
std::string_view ClanWarSendChatRequest::GetValidMessage() const {
    return Utf16Prefix(textMessage, ChatMessage::kLongestLine);
}

DESCRIBE(ClanWarUpdateMessageServer, Member<&Self::clanWar>(0), Member<&Self::opponentBattleData>(1));
DESCRIBE(ClanWarChatMessageServer, Member<&Self::contents>(0));
DESCRIBE(ClanWarAssignDefenseBaseRequest,
         Member<&Self::tower>(0),
         Member<&Self::defenseBase>(1),
         Member<&Self::listHeroes>(2));
// Has no members to list. The message still gets its entry, as do the other empty ones below.
DESCRIBE(ClanWarAssignDefenseBaseResponse);
DESCRIBE(ClanWarSwitchAssignBaseRequest,
         Member<&Self::tower>(0),
         Member<&Self::defenseBase>(1),
         Member<&Self::towerTarget>(2),
         Member<&Self::defenseBaseTarget>(3));
DESCRIBE(ClanWarSwitchAssignBaseResponse);
DESCRIBE(ClanWarWithdrawRequest, Member<&Self::tower>(0), Member<&Self::defenseBase>(1));
DESCRIBE(ClanWarWithdrawResponse);
DESCRIBE(ClanWarBattleBeginRequest, Member<&Self::tower>(0), Member<&Self::defenseBase>(1));
DESCRIBE(ClanWarBattleBeginResponse, Member<&Self::battleId>(0));
DESCRIBE(ClanWarBattleCompletedRequest,
         Member<&Self::tower>(0),
         Member<&Self::defenseBase>(1),
         Member<&Self::result>(2),
         Member<&Self::listHeroesStatus>(3),
         Member<&Self::battleLog>(4));
DESCRIBE(ClanWarBattleCompletedResponse,
         Member<&Self::rewardPrestigePoint>(0),
         Member<&Self::rewardConquestPoint>(1),
         Member<&Self::defBaseConquestPoint>(2));
DESCRIBE(ClanWarGetLeaderboardRequest);
DESCRIBE(ClanWarGetLeaderboardResponse, Member<&Self::data>(0));
DESCRIBE(ClanWarGetHallOfFameRequest);
DESCRIBE(ClanWarGetHallOfFameResponse, Member<&Self::data>(0));
DESCRIBE(ClanWarGetLogMemberStatusRequest);
DESCRIBE(ClanWarGetLogMemberStatusResponse, Member<&Self::data>(0));
DESCRIBE(ClanWarGetWarLogRequest, Member<&Self::towerId>(0));
DESCRIBE(ClanWarGetWarLogResponse, Member<&Self::data>(0));
DESCRIBE(ClanWarGetWarResultRequest);
DESCRIBE(ClanWarGetWarResultResponse, Member<&Self::data>(0));
DESCRIBE(ClanWarGetDataRequest);
DESCRIBE(ClanWarGetDataResponse,
         Member<&Self::playerData>(0),
         Member<&Self::opponentData>(1),
         Member<&Self::chatHistory>(2));
DESCRIBE(ClanWarUpdateWarResultRequest);
DESCRIBE(ClanWarUpdateWarResultResponse);
DESCRIBE(ClanWarSendChatRequest, Member<&Self::textMessage>(0), Member<&Self::emote>(1));
DESCRIBE(ClanWarSendChatResponse);

}  // namespace talvenor
