/*
 * Declares the messages of the clan war: two that go one way and pairs of a request and its
 * response. A request names its command and its response type, and the response names the request
 * in turn, so each pair is tied together at compile time. Requests that act on a single base carry
 * tower and defenseBase and check them through the shared IsClanWarBase. Larger model objects are
 * held by shared_ptr, which lets this header do with forward declarations.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/battle/BattleResult.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct BattleHeroInfo;
struct ClanChatHistory;
struct ClanCommonMessage;
struct ClanLeaderboard;
struct ClanOpponent;
struct ClanOpponentBattleData;
struct ClanWar;
struct ClanWarLog;
struct ClanWarMemberStatus;
struct ClanWarResult;
struct PFBattleLogInfo;

// Names without a number count up from the one before, as enumerators do: CLAN_MSG_WAR_CHAT is
// 888, 889 stays free, and the run from 890 ends with CLAN_WAR_SEND_CHAT at 902. A name put in the
// middle would shift those after it, up to the next explicit number.
COMMANDS(ClanWar, CLAN_MSG_WAR_UPDATE = 887, CLAN_MSG_WAR_CHAT, CLAN_WAR_ASSIGN_BASE = 890,
         CLAN_WAR_SWITCH_BASE, CLAN_WAR_WITHDRAW, CLAN_WAR_BATTLE_BEGIN, CLAN_WAR_BATTLE_COMPLETED,
         CLAN_WAR_GET_LEADERBOARD, CLAN_WAR_GET_HALL_OF_FAME, CLAN_WAR_GET_LOG_MEMBER, CLAN_WAR_GET_WAR_LOG,
         CLAN_WAR_GET_WAR_RESULT, CLAN_WAR_GET_DATA, CLAN_WAR_UPDATE_RESULT, CLAN_WAR_SEND_CHAT)

/// Returns whether the tower exists and the defence base isn't below 1. How many bases there are depends on
/// the tower.
constexpr bool IsClanWarBase(int tower, int defenseBase) {
    // Tower 6 with base 1 passes; tower 7 with base 1 and tower 6 with base 0 don't. A base that
    // is too high for its tower still passes, so the caller has to compare it with that tower's
    // own count.
    return tower >= 1 && tower <= 6 && defenseBase > 0;
}

struct ClanWarUpdateMessageServer : OneWay<NetAPICommand::CLAN_MSG_WAR_UPDATE> {
    std::shared_ptr<ClanWar> clanWar;
    std::shared_ptr<ClanOpponentBattleData> opponentBattleData;
};

struct ClanWarChatMessageServer : OneWay<NetAPICommand::CLAN_MSG_WAR_CHAT> {
    List<std::shared_ptr<ClanCommonMessage>> contents;
};

// The response is first declared by the word struct in the template argument, which puts it into
// this namespace. That's why the request can name it before its definition follows below.
struct ClanWarAssignDefenseBaseRequest
    : Request<NetAPICommand::CLAN_WAR_ASSIGN_BASE, struct ClanWarAssignDefenseBaseResponse> {
    int tower = 0, defenseBase = 0;
    List<std::shared_ptr<BattleHeroInfo>> listHeroes;

    // A request whose members were never set isn't valid, as tower and defenseBase both start at
    // 0.
    bool IsValid() const { return IsClanWarBase(tower, defenseBase); }
};
struct ClanWarAssignDefenseBaseResponse : Response<ClanWarAssignDefenseBaseRequest> {};

struct ClanWarSwitchAssignBaseRequest
    : Request<NetAPICommand::CLAN_WAR_SWITCH_BASE, struct ClanWarSwitchAssignBaseResponse> {
    int tower = 0, defenseBase = 0, towerTarget = 0, defenseBaseTarget = 0;

    bool IsValid() const { return IsClanWarBase(tower, defenseBase); }
};
struct ClanWarSwitchAssignBaseResponse : Response<ClanWarSwitchAssignBaseRequest> {};

struct ClanWarWithdrawRequest : Request<NetAPICommand::CLAN_WAR_WITHDRAW, struct ClanWarWithdrawResponse> {
    int tower = 0, defenseBase = 0;

    bool IsValid() const { return IsClanWarBase(tower, defenseBase); }
};
struct ClanWarWithdrawResponse : Response<ClanWarWithdrawRequest> {};

struct ClanWarBattleBeginRequest
    : Request<NetAPICommand::CLAN_WAR_BATTLE_BEGIN, struct ClanWarBattleBeginResponse> {
    int tower = 0, defenseBase = 0;

    bool IsValid() const { return IsClanWarBase(tower, defenseBase); }
};
struct ClanWarBattleBeginResponse : Response<ClanWarBattleBeginRequest> {
    int64_t battleId = 0;
};

// Carries no battleId: the fight is identified by tower and defenseBase, as in
// ClanWarBattleBeginRequest.
struct ClanWarBattleCompletedRequest
    : Request<NetAPICommand::CLAN_WAR_BATTLE_COMPLETED, struct ClanWarBattleCompletedResponse> {
    int tower = 0, defenseBase = 0;
    // The braces give result a defined value until one is set.
    BattleResult result{};
    List<std::shared_ptr<BattleHeroInfo>> listHeroesStatus;
    std::shared_ptr<PFBattleLogInfo> battleLog;

    bool IsValid() const { return IsClanWarBase(tower, defenseBase); }
};
struct ClanWarBattleCompletedResponse : Response<ClanWarBattleCompletedRequest> {
    int rewardPrestigePoint = 0, rewardConquestPoint = 0, defBaseConquestPoint = 0;
};

struct ClanWarGetLeaderboardRequest
    : Request<NetAPICommand::CLAN_WAR_GET_LEADERBOARD, struct ClanWarGetLeaderboardResponse> {};
struct ClanWarGetLeaderboardResponse : Response<ClanWarGetLeaderboardRequest> {
    List<std::shared_ptr<ClanLeaderboard>> data;
};

struct ClanWarGetHallOfFameRequest
    : Request<NetAPICommand::CLAN_WAR_GET_HALL_OF_FAME, struct ClanWarGetHallOfFameResponse> {};
struct ClanWarGetHallOfFameResponse : Response<ClanWarGetHallOfFameRequest> {
    Map<int, List<std::shared_ptr<ClanLeaderboard>>> data;  // by season
};

struct ClanWarGetLogMemberStatusRequest
    : Request<NetAPICommand::CLAN_WAR_GET_LOG_MEMBER, struct ClanWarGetLogMemberStatusResponse> {};
struct ClanWarGetLogMemberStatusResponse : Response<ClanWarGetLogMemberStatusRequest> {
    List<std::shared_ptr<ClanWarMemberStatus>> data;
};

struct ClanWarGetWarLogRequest
    : Request<NetAPICommand::CLAN_WAR_GET_WAR_LOG, struct ClanWarGetWarLogResponse> {
    // Because 0 has a meaning here, this id can't be checked with IsClanWarBase, which refuses
    // tower 0.
    int towerId = 0;  // 0: all towers
};
struct ClanWarGetWarLogResponse : Response<ClanWarGetWarLogRequest> {
    List<std::shared_ptr<ClanWarLog>> data;
};

struct ClanWarGetWarResultRequest
    : Request<NetAPICommand::CLAN_WAR_GET_WAR_RESULT, struct ClanWarGetWarResultResponse> {};
struct ClanWarGetWarResultResponse : Response<ClanWarGetWarResultRequest> {
    List<std::shared_ptr<ClanWarResult>> data;
};

struct ClanWarGetDataRequest : Request<NetAPICommand::CLAN_WAR_GET_DATA, struct ClanWarGetDataResponse> {};
// The three pointers start out null, so an answer that was never filled in has nothing to
// dereference.
struct ClanWarGetDataResponse : Response<ClanWarGetDataRequest> {
    std::shared_ptr<ClanWar> playerData;
    std::shared_ptr<ClanOpponent> opponentData;
    std::shared_ptr<ClanChatHistory> chatHistory;
};

struct ClanWarUpdateWarResultRequest
    : Request<NetAPICommand::CLAN_WAR_UPDATE_RESULT, struct ClanWarUpdateWarResultResponse> {};
struct ClanWarUpdateWarResultResponse : Response<ClanWarUpdateWarResultRequest> {};

struct ClanWarSendChatRequest : Request<NetAPICommand::CLAN_WAR_SEND_CHAT, struct ClanWarSendChatResponse> {
    Text textMessage;
    int emote = 0;

    std::string_view GetValidMessage() const;  // what fits into a line of the chat
};
struct ClanWarSendChatResponse : Response<ClanWarSendChatRequest> {};

}  // namespace talvenor
