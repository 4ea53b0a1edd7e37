/*
 * Describes the clan message types, covering membership, settings, chat, gifts and boss fights, by
 * tying their fields to numbers, and shortens clan chat text in one method. Most entries are
 * request and response pairs; the types ending in MessageServer stand alone. Several types repeat
 * the same fields under different numbers, so a list copied from a similar message has to be
 * renumbered against its own type.
 */
#include "net/messages/ClanMessages.h"

#include "battle/BossBattleLog.h"
#include "engine/describe/Describe.h"
#include "engine/values/Utf16.h"
#include "shop/GiftPack.h"
#include "social/clan/ClanActivity.h"
#include "social/clan/ClanChat.h"
#include "social/clan/ClanPlayer.h"
#include "social/clan/SharedClanInfo.h"

namespace talvenor {

// Applies the same limit of 80 as the chat and clan war requests do, so a change of the limit has
// to be made in all three. The returned view does not own its text and must not outlive the
// request's string.
std::string_view ClanChatRequest::GetValidMessage() const { return Utf16Prefix(textMessage, 80); }

DESCRIBE(ClaimClanGiftRequest, Member<&ClaimClanGiftRequest::giftId>(0));
// Here maxClaimed is 1 and numClaimed is 2. ClanClaimedGiftMessageServer further down has them the
// other way round, so the two lists are not interchangeable.
DESCRIBE(ClaimClanGiftResponse, Member<&ClaimClanGiftResponse::reward>(0),
         Member<&ClaimClanGiftResponse::maxClaimed>(1), Member<&ClaimClanGiftResponse::numClaimed>(2));
// ClanChangeSettingRequest describes matching settings one number higher, because its typeSetting
// takes 0. For example, levelRequired is 3 here and 4 there, and lang is 5 here and 6 there.
DESCRIBE(ClanCreateRequest, Member<&ClanCreateRequest::clanName>(0),
         Member<&ClanCreateRequest::clanNotice>(1), Member<&ClanCreateRequest::clanBadge>(2),
         Member<&ClanCreateRequest::levelRequired>(3), Member<&ClanCreateRequest::clanVerification>(4),
         Member<&ClanCreateRequest::lang>(5));
DESCRIBE(ClanCreateResponse, Member<&ClanCreateResponse::clanId>(0));
DESCRIBE(JoinClanRequest, Member<&JoinClanRequest::clanId>(0), Member<&JoinClanRequest::ignorePenalty>(1));
// Overlaps with ClanGetInfoResponse but numbers the shared fields differently: messageHistory is 2
// here and 3 there, joinedClanWar is 4 and 7, seasonClanWar is 5 and 8.
DESCRIBE(JoinClanResponse, Member<&JoinClanResponse::clanInfo>(0), Member<&JoinClanResponse::members>(1),
         Member<&JoinClanResponse::messageHistory>(2), Member<&JoinClanResponse::sentApplication>(3),
         Member<&JoinClanResponse::joinedClanWar>(4), Member<&JoinClanResponse::seasonClanWar>(5));
DESCRIBE(ClanKickMemberRequest, Member<&ClanKickMemberRequest::playerId>(0));
DESCRIBE(ClanKickMemberResponse);
DESCRIBE(LeaveClanRequest);
DESCRIBE(LeaveClanResponse);
DESCRIBE(ClanSearchRequest, Member<&ClanSearchRequest::keySearch>(0), Member<&ClanSearchRequest::lang>(1));
DESCRIBE(ClanSearchResponse, Member<&ClanSearchResponse::clans>(0),
         Member<&ClanSearchResponse::clanCountMembers>(1));
// The player is named by playFabId here and in the role change below, whereas the kick request
// above uses playerId.
DESCRIBE(ClanApplicationRequest, Member<&ClanApplicationRequest::playFabId>(0),
         Member<&ClanApplicationRequest::action>(1));
DESCRIBE(ClanApplicationResponse);
DESCRIBE(ClanChangeRoleRequest, Member<&ClanChangeRoleRequest::playFabId>(0),
         Member<&ClanChangeRoleRequest::newRole>(1));
DESCRIBE(ClanChangeRoleResponse);
// One request type serves the different settings: typeSetting comes first, and the values for
// name, notice, badge, level, verification and language all have their own entry after it.
DESCRIBE(ClanChangeSettingRequest, Member<&ClanChangeSettingRequest::typeSetting>(0),
         Member<&ClanChangeSettingRequest::clanName>(1), Member<&ClanChangeSettingRequest::clanNotice>(2),
         Member<&ClanChangeSettingRequest::badgeId>(3), Member<&ClanChangeSettingRequest::levelRequired>(4),
         Member<&ClanChangeSettingRequest::verificationType>(5), Member<&ClanChangeSettingRequest::lang>(6));
DESCRIBE(ClanChangeSettingResponse);
DESCRIBE(ClanGetInfoRequest, Member<&ClanGetInfoRequest::clanId>(0));
// Besides the shared clan data this lists applications, blocks and memberMe, which the join
// response does not describe. The member list itself is not part of it; countMember is, and
// ClanGetMembersResponse describes the members.
DESCRIBE(ClanGetInfoResponse, Member<&ClanGetInfoResponse::sharedInfo>(0),
         Member<&ClanGetInfoResponse::applications>(1), Member<&ClanGetInfoResponse::blocks>(2),
         Member<&ClanGetInfoResponse::messageHistory>(3), Member<&ClanGetInfoResponse::isMyClan>(4),
         Member<&ClanGetInfoResponse::memberMe>(5), Member<&ClanGetInfoResponse::countMember>(6),
         Member<&ClanGetInfoResponse::joinedClanWar>(7), Member<&ClanGetInfoResponse::seasonClanWar>(8));
DESCRIBE(ClanGetMembersRequest, Member<&ClanGetMembersRequest::clanId>(0));
DESCRIBE(ClanGetMembersResponse, Member<&ClanGetMembersResponse::members>(0),
         Member<&ClanGetMembersResponse::isPlayerClan>(1), Member<&ClanGetMembersResponse::listOnline>(2));
// Has no fields, so unlike the info and member requests above it names no clan.
DESCRIBE(ClanGetChatHistoryRequest);
DESCRIBE(ClanGetChatHistoryResponse, Member<&ClanGetChatHistoryResponse::chatHistory>(0));
DESCRIBE(ClanChatRequest, Member<&ClanChatRequest::textMessage>(0), Member<&ClanChatRequest::emote>(1));
DESCRIBE(ClanChatResponse);
DESCRIBE(ClanStartHuntingRequest, Member<&ClanStartHuntingRequest::bossType>(0));
DESCRIBE(ClanStartHuntingResponse);
DESCRIBE(ClanBossFightBeginRequest, Member<&ClanBossFightBeginRequest::bossType>(0),
         Member<&ClanBossFightBeginRequest::useQuickBattle>(1));
DESCRIBE(ClanBossFightBeginResponse, Member<&ClanBossFightBeginResponse::giftPack>(0));
// The completion names no boss type; it describes the damage and the log, while bossType is an
// entry of the begin request.
DESCRIBE(ClanBossFightCompletedRequest, Member<&ClanBossFightCompletedRequest::damage>(0),
         Member<&ClanBossFightCompletedRequest::log>(1));
DESCRIBE(ClanBossFightCompletedResponse, Member<&ClanBossFightCompletedResponse::giftPack>(0));
DESCRIBE(ClanCheckInRequest);
DESCRIBE(ClanCheckInResponse, Member<&ClanCheckInResponse::giftPack>(0));
DESCRIBE(ClanGetBattleLogRequest, Member<&ClanGetBattleLogRequest::logType>(0));
DESCRIBE(ClanGetBattleLogResponse, Member<&ClanGetBattleLogResponse::battleLogs>(0));
// From here to ClanClaimedGiftMessageServer the types have no request or response partner in this
// list.
DESCRIBE(ClanCommonMessageServer, Member<&ClanCommonMessageServer::contents>(0));
DESCRIBE(ClanStartHuntingBossMessageServer, Member<&ClanStartHuntingBossMessageServer::bossType>(0),
         Member<&ClanStartHuntingBossMessageServer::timeSession>(1),
         Member<&ClanStartHuntingBossMessageServer::newHuntingPoint>(2));
DESCRIBE(ClanMemberCheckedInMessageServer, Member<&ClanMemberCheckedInMessageServer::totalCheckedIn>(0));
DESCRIBE(ClanExpPointMessageServer, Member<&ClanExpPointMessageServer::exp>(0),
         Member<&ClanExpPointMessageServer::pointHunting>(1), Member<&ClanExpPointMessageServer::level>(2),
         Member<&ClanExpPointMessageServer::levelUp>(3));
DESCRIBE(ClanNewApplicantMessageServer, Member<&ClanNewApplicantMessageServer::applicant>(0));
DESCRIBE(ClanNewGiftMessageServer, Member<&ClanNewGiftMessageServer::gift>(0));
// The gift is identified by id here, but by giftId in ClaimClanGiftRequest.
DESCRIBE(ClanClaimedGiftMessageServer, Member<&ClanClaimedGiftMessageServer::id>(0),
         Member<&ClanClaimedGiftMessageServer::numClaimed>(1),
         Member<&ClanClaimedGiftMessageServer::maxClaimed>(2));
DESCRIBE(GetListClanSuggestRequest, Member<&GetListClanSuggestRequest::lang>(0));
DESCRIBE(GetListClanSuggestResponse, Member<&GetListClanSuggestResponse::listClans>(0));
DESCRIBE(MarkAsJoinedNewClanRequest);
DESCRIBE(MarkAsJoinedNewClanResponse);

}  // namespace talvenor
