#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "spare/realtime/HttpRequestManager.h"

namespace talvenor {

// The access keys of the match log are settings: "matchLog.clientKey" for reading and "matchLog.serverKey"
// for writing.

struct FetchBattleLogs2ESRequest : HttpRequestBase {
    FetchBattleLogs2ESRequest() : HttpRequestBase{"fetchLogBoard"} {}
    std::string playfabID;
    int version = 0;
    HttpForm GetData() const;
};
struct FetchBattleLogsResponse : HttpResponseBase {
    Text board;  // JSON
};

struct FetchMatch2ESRequest : HttpRequestBase {
    FetchMatch2ESRequest() : HttpRequestBase{"fetchMatch"} {}
    std::string matchID;
    HttpForm GetData() const;
};
struct FetchMatch2ESResponse : HttpResponseBase {
    Text match;
};

struct FetchNewestMatch2ESRequest : HttpRequestBase {
    FetchNewestMatch2ESRequest() : HttpRequestBase{"fetchNewestMatch"} {}
    std::string playfabID;
    int roomID = 0;
    HttpForm GetData() const;
};

/// Answered by a plain HttpResponseBase, as the others below.
struct UpdateMatchReward2ESRequest : HttpRequestBase {
    UpdateMatchReward2ESRequest() : HttpRequestBase{"updateReward"} {}
    std::string playfabID;
    int rankPoint = 0, changeBalancePoint = 0, rank = 0, session = 0;
    HttpForm GetData() const;
};

struct UpdateMatchStatusEnd2ESRequest : HttpRequestBase {
    UpdateMatchStatusEnd2ESRequest() : HttpRequestBase{"updateMatchStatusEnd"} {}
    int session = 0, matchLength = 0;
    std::string matchInfoID;
    List<Text> userPFIDs;
    List<int> listWinRound, listRound;
    List<List<int>> listChess;
    List<int> rank;
    HttpForm GetData() const;
};

/// Tells the host that a battle server has started. It is sent to the host's own address, without a path.
struct StartBattleSignalRequest : HttpRequestBase {
    int port = 0;
    HttpForm GetData() const;
};

}  // namespace talvenor
