#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"
#include "model/social/ClanTypes.h"

namespace talvenor {

struct ClanApplication;
struct ClanBattleLog;
struct ClanChatHistory;
struct ClanCommonMessage;
struct ClanGift;
struct ClanMember;
struct ClanPlayer;
struct ClanSuggestData;
struct GiftPack;
struct SharedClanInfo;

COMMANDS(Clan, CLAIM_CLAN_GIFT = 760, CLAN_CREATE = 850, CLAN_JOIN, CLAN_KICK, CLAN_LEAVE, CLAN_SEARCH,
         CLAN_APPLICATION, CLAN_CHANGE_ROLE, CLAN_CHANGE_SETTING, CLAN_GET_INFO, CLAN_GET_MEMBERS,
         CLAN_GET_CHAT_HISTORY, CLAN_CHAT, CLAN_START_HUNTING, CLAN_BOSS_FIGHT_BEGIN,
         CLAN_BOSS_FIGHT_COMPLETED, CLAN_CHECK_IN, CLAN_GET_BATTLE_LOG, CLAN_MSG_NOTICE = 880,
         CLAN_MSG_START_HUNTING, CLAN_MSG_CHECKED_IN, CLAN_MSG_EXP_POINT, CLAN_MSG_NEW_APPLICANT,
         CLAN_MSG_NEW_GIFT, CLAN_MSG_CLAIMED_GIFT, GET_LIST_CLAN_SUGGEST = 1901, MARK_AS_JOIN_NEW_CLAN = 1904)

struct ClaimClanGiftRequest : Request<NetAPICommand::CLAIM_CLAN_GIFT, struct ClaimClanGiftResponse> {
    int giftId = 0;
};
struct ClaimClanGiftResponse : Response<ClaimClanGiftRequest> {
    std::shared_ptr<GiftPack> reward;
    bool maxClaimed = false;
    int numClaimed = 0;
};

struct ClanCreateRequest : Request<NetAPICommand::CLAN_CREATE, struct ClanCreateResponse> {
    Text clanName, clanNotice;
    int clanBadge = 0, levelRequired = 0;
    ClanVerificationType clanVerification{};
    Text lang;
};
struct ClanCreateResponse : Response<ClanCreateRequest> {
    Text clanId;
};

struct JoinClanRequest : Request<NetAPICommand::CLAN_JOIN, struct JoinClanResponse> {
    Text clanId;
    bool ignorePenalty = false;  // asks to skip the wait after leaving another clan

    bool IsValid() const { return !clanId.empty(); }
};
struct JoinClanResponse : Response<JoinClanRequest> {
    std::shared_ptr<SharedClanInfo> clanInfo;
    List<std::shared_ptr<ClanMember>> members;
    std::shared_ptr<ClanChatHistory> messageHistory;
    bool sentApplication = false;  // the player has applied, but isn't a member yet
    bool joinedClanWar = false;
    int seasonClanWar = 0;
};

struct ClanKickMemberRequest : Request<NetAPICommand::CLAN_KICK, struct ClanKickMemberResponse> {
    Text playerId;
};
struct ClanKickMemberResponse : Response<ClanKickMemberRequest> {};

struct LeaveClanRequest : Request<NetAPICommand::CLAN_LEAVE, struct LeaveClanResponse> {};
struct LeaveClanResponse : Response<LeaveClanRequest> {};

struct ClanSearchRequest : Request<NetAPICommand::CLAN_SEARCH, struct ClanSearchResponse> {
    Text keySearch, lang;
};
struct ClanSearchResponse : Response<ClanSearchRequest> {
    List<std::shared_ptr<SharedClanInfo>> clans;
    List<int> clanCountMembers;  // of the clans, in the same order
};

struct ClanApplicationRequest : Request<NetAPICommand::CLAN_APPLICATION, struct ClanApplicationResponse> {
    Text playFabId;
    ClanApplicationAct action{};
};
struct ClanApplicationResponse : Response<ClanApplicationRequest> {};

struct ClanChangeRoleRequest : Request<NetAPICommand::CLAN_CHANGE_ROLE, struct ClanChangeRoleResponse> {
    Text playFabId;
    ClanRoleType newRole{};
};
struct ClanChangeRoleResponse : Response<ClanChangeRoleRequest> {};

struct ClanChangeSettingRequest
    : Request<NetAPICommand::CLAN_CHANGE_SETTING, struct ClanChangeSettingResponse> {
    int typeSetting = 0;  // 0: the name, 1: everything else
    Text clanName, clanNotice;
    int badgeId = 0, levelRequired = 0;
    ClanVerificationType verificationType{};
    Text lang;
};
struct ClanChangeSettingResponse : Response<ClanChangeSettingRequest> {};

struct ClanGetInfoRequest : Request<NetAPICommand::CLAN_GET_INFO, struct ClanGetInfoResponse> {
    Text clanId;

    bool IsValid() const { return !clanId.empty(); }
};
struct ClanGetInfoResponse : Response<ClanGetInfoRequest> {
    std::shared_ptr<SharedClanInfo> sharedInfo;
    List<std::shared_ptr<ClanApplication>> applications;
    List<std::shared_ptr<ClanPlayer>> blocks;
    std::shared_ptr<ClanChatHistory> messageHistory;
    bool isMyClan = false;
    std::shared_ptr<ClanMember> memberMe;
    int countMember = 0;
    bool joinedClanWar = false;
    int seasonClanWar = 0;
};

struct ClanGetMembersRequest : Request<NetAPICommand::CLAN_GET_MEMBERS, struct ClanGetMembersResponse> {
    Text clanId;

    bool IsValid() const { return !clanId.empty(); }
};
struct ClanGetMembersResponse : Response<ClanGetMembersRequest> {
    List<std::shared_ptr<ClanMember>> members;
    bool isPlayerClan = false;
    List<int> listOnline;  // indices into members
};

struct ClanGetChatHistoryRequest
    : Request<NetAPICommand::CLAN_GET_CHAT_HISTORY, struct ClanGetChatHistoryResponse> {};
struct ClanGetChatHistoryResponse : Response<ClanGetChatHistoryRequest> {
    std::shared_ptr<ClanChatHistory> chatHistory;
};

struct ClanChatRequest : Request<NetAPICommand::CLAN_CHAT, struct ClanChatResponse> {
    Text textMessage;
    int emote = 0;

    std::string_view GetValidMessage() const;  // what fits into a line of the chat
};
struct ClanChatResponse : Response<ClanChatRequest> {};

struct ClanStartHuntingRequest : Request<NetAPICommand::CLAN_START_HUNTING, struct ClanStartHuntingResponse> {
    ClanBossType bossType{};
};
struct ClanStartHuntingResponse : Response<ClanStartHuntingRequest> {};

struct ClanBossFightBeginRequest
    : Request<NetAPICommand::CLAN_BOSS_FIGHT_BEGIN, struct ClanBossFightBeginResponse> {
    ClanBossType bossType{};
    bool useQuickBattle = false;
};
struct ClanBossFightBeginResponse : Response<ClanBossFightBeginRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct ClanBossFightCompletedRequest
    : Request<NetAPICommand::CLAN_BOSS_FIGHT_COMPLETED, struct ClanBossFightCompletedResponse> {
    int64_t damage = 0;
    std::shared_ptr<ClanBattleLog> log;
};
struct ClanBossFightCompletedResponse : Response<ClanBossFightCompletedRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct ClanCheckInRequest : Request<NetAPICommand::CLAN_CHECK_IN, struct ClanCheckInResponse> {};
struct ClanCheckInResponse : Response<ClanCheckInRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct ClanGetBattleLogRequest
    : Request<NetAPICommand::CLAN_GET_BATTLE_LOG, struct ClanGetBattleLogResponse> {
    int logType = 0;  // 0: the king of light, 1: the queen of darkness
};
struct ClanGetBattleLogResponse : Response<ClanGetBattleLogRequest> {
    List<std::shared_ptr<ClanBattleLog>> battleLogs;
};

struct ClanCommonMessageServer : OneWay<NetAPICommand::CLAN_MSG_NOTICE> {
    List<std::shared_ptr<ClanCommonMessage>> contents;
};

struct ClanStartHuntingBossMessageServer : OneWay<NetAPICommand::CLAN_MSG_START_HUNTING> {
    ClanBossType bossType{};
    DateTime timeSession;
    int newHuntingPoint = 0;
};

struct ClanMemberCheckedInMessageServer : OneWay<NetAPICommand::CLAN_MSG_CHECKED_IN> {
    int totalCheckedIn = 0;
};

struct ClanExpPointMessageServer : OneWay<NetAPICommand::CLAN_MSG_EXP_POINT> {
    int exp = 0, pointHunting = 0, level = 0;
    bool levelUp = false;
};

struct ClanNewApplicantMessageServer : OneWay<NetAPICommand::CLAN_MSG_NEW_APPLICANT> {
    std::shared_ptr<ClanApplication> applicant;
};

struct ClanNewGiftMessageServer : OneWay<NetAPICommand::CLAN_MSG_NEW_GIFT> {
    std::shared_ptr<ClanGift> gift;
};

struct ClanClaimedGiftMessageServer : OneWay<NetAPICommand::CLAN_MSG_CLAIMED_GIFT> {
    int id = 0, numClaimed = 0;
    bool maxClaimed = false;
};

struct GetListClanSuggestRequest
    : Request<NetAPICommand::GET_LIST_CLAN_SUGGEST, struct GetListClanSuggestResponse> {
    Text lang;
};
struct GetListClanSuggestResponse : Response<GetListClanSuggestRequest> {
    List<std::shared_ptr<ClanSuggestData>> listClans;
};

struct MarkAsJoinedNewClanRequest
    : Request<NetAPICommand::MARK_AS_JOIN_NEW_CLAN, struct MarkAsJoinedNewClanResponse> {};
struct MarkAsJoinedNewClanResponse : Response<MarkAsJoinedNewClanRequest> {};

}  // namespace talvenor
