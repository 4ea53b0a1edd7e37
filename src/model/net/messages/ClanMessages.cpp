#include "model/net/messages/ClanMessages.h"

#include "engine/describe/Describe.h"
#include "engine/values/Utf16.h"
#include "model/battle/BossBattleLog.h"
#include "model/items/GiftPack.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanChat.h"
#include "model/social/ClanPlayer.h"
#include "model/social/SharedClanInfo.h"

namespace talvenor {

std::string_view ClanChatRequest::GetValidMessage() const {
    return Utf16Prefix(textMessage, ChatMessage::kLongestLine);
}

DESCRIBE(ClaimClanGiftRequest, Member<&Self::giftId>(0));
DESCRIBE(ClaimClanGiftResponse,
         Member<&Self::reward>(0),
         Member<&Self::maxClaimed>(1),
         Member<&Self::numClaimed>(2));
DESCRIBE(ClanCreateRequest,
         Member<&Self::clanName>(0),
         Member<&Self::clanNotice>(1),
         Member<&Self::clanBadge>(2),
         Member<&Self::levelRequired>(3),
         Member<&Self::clanVerification>(4),
         Member<&Self::lang>(5));
DESCRIBE(ClanCreateResponse, Member<&Self::clanId>(0));
DESCRIBE(JoinClanRequest, Member<&Self::clanId>(0), Member<&Self::ignorePenalty>(1));
DESCRIBE(JoinClanResponse,
         Member<&Self::clanInfo>(0),
         Member<&Self::members>(1),
         Member<&Self::messageHistory>(2),
         Member<&Self::sentApplication>(3),
         Member<&Self::joinedClanWar>(4),
         Member<&Self::seasonClanWar>(5));
DESCRIBE(ClanKickMemberRequest, Member<&Self::playerId>(0));
DESCRIBE(ClanKickMemberResponse);
DESCRIBE(LeaveClanRequest);
DESCRIBE(LeaveClanResponse);
DESCRIBE(ClanSearchRequest, Member<&Self::keySearch>(0), Member<&Self::lang>(1));
DESCRIBE(ClanSearchResponse, Member<&Self::clans>(0), Member<&Self::clanCountMembers>(1));
DESCRIBE(ClanApplicationRequest, Member<&Self::playFabId>(0), Member<&Self::action>(1));
DESCRIBE(ClanApplicationResponse);
DESCRIBE(ClanChangeRoleRequest, Member<&Self::playFabId>(0), Member<&Self::newRole>(1));
DESCRIBE(ClanChangeRoleResponse);
DESCRIBE(ClanChangeSettingRequest,
         Member<&Self::typeSetting>(0),
         Member<&Self::clanName>(1),
         Member<&Self::clanNotice>(2),
         Member<&Self::badgeId>(3),
         Member<&Self::levelRequired>(4),
         Member<&Self::verificationType>(5),
         Member<&Self::lang>(6));
DESCRIBE(ClanChangeSettingResponse);
DESCRIBE(ClanGetInfoRequest, Member<&Self::clanId>(0));
DESCRIBE(ClanGetInfoResponse,
         Member<&Self::sharedInfo>(0),
         Member<&Self::applications>(1),
         Member<&Self::blocks>(2),
         Member<&Self::messageHistory>(3),
         Member<&Self::isMyClan>(4),
         Member<&Self::memberMe>(5),
         Member<&Self::countMember>(6),
         Member<&Self::joinedClanWar>(7),
         Member<&Self::seasonClanWar>(8));
DESCRIBE(ClanGetMembersRequest, Member<&Self::clanId>(0));
DESCRIBE(ClanGetMembersResponse,
         Member<&Self::members>(0),
         Member<&Self::isPlayerClan>(1),
         Member<&Self::listOnline>(2));
DESCRIBE(ClanGetChatHistoryRequest);
DESCRIBE(ClanGetChatHistoryResponse, Member<&Self::chatHistory>(0));
DESCRIBE(ClanChatRequest, Member<&Self::textMessage>(0), Member<&Self::emote>(1));
DESCRIBE(ClanChatResponse);
DESCRIBE(ClanStartHuntingRequest, Member<&Self::bossType>(0));
DESCRIBE(ClanStartHuntingResponse);
DESCRIBE(ClanBossFightBeginRequest, Member<&Self::bossType>(0), Member<&Self::useQuickBattle>(1));
DESCRIBE(ClanBossFightBeginResponse, Member<&Self::giftPack>(0));
DESCRIBE(ClanBossFightCompletedRequest, Member<&Self::damage>(0), Member<&Self::log>(1));
DESCRIBE(ClanBossFightCompletedResponse, Member<&Self::giftPack>(0));
DESCRIBE(ClanCheckInRequest);
DESCRIBE(ClanCheckInResponse, Member<&Self::giftPack>(0));
DESCRIBE(ClanGetBattleLogRequest, Member<&Self::logType>(0));
DESCRIBE(ClanGetBattleLogResponse, Member<&Self::battleLogs>(0));
DESCRIBE(ClanCommonMessageServer, Member<&Self::contents>(0));
DESCRIBE(ClanStartHuntingBossMessageServer,
         Member<&Self::bossType>(0),
         Member<&Self::timeSession>(1),
         Member<&Self::newHuntingPoint>(2));
DESCRIBE(ClanMemberCheckedInMessageServer, Member<&Self::totalCheckedIn>(0));
DESCRIBE(ClanExpPointMessageServer,
         Member<&Self::exp>(0),
         Member<&Self::pointHunting>(1),
         Member<&Self::level>(2),
         Member<&Self::levelUp>(3));
DESCRIBE(ClanNewApplicantMessageServer, Member<&Self::applicant>(0));
DESCRIBE(ClanNewGiftMessageServer, Member<&Self::gift>(0));
DESCRIBE(ClanClaimedGiftMessageServer,
         Member<&Self::id>(0),
         Member<&Self::numClaimed>(1),
         Member<&Self::maxClaimed>(2));
DESCRIBE(GetListClanSuggestRequest, Member<&Self::lang>(0));
DESCRIBE(GetListClanSuggestResponse, Member<&Self::listClans>(0));
DESCRIBE(MarkAsJoinedNewClanRequest);
DESCRIBE(MarkAsJoinedNewClanResponse);

}  // namespace talvenor
