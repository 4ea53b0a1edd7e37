#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "spare/realtime/HttpRequestManager.h"

namespace talvenor {

/// A match in the match log, as one of its players sees it.
struct BattleLogModel {
    Text playfabID;
    int rank = 0;
    Text displayName, clanName;
    int avatar = 0, avatarFrame = 0, leagueIcon = 0, rankPoint = 0, changeBalancePoint = 0;
    int winRound = 0, totalRound = 0, kingAvatar = 0;
    List<int> chessPies = kEmpty, chessStars = kEmpty;
    int64_t createTime = 0;
    int mode = 0;
    Text matchInfoID;
    bool running = false;
    int session = 0;
    Text id;
};
struct BattleLogBoardModel {
    int version = 0;
    List<BattleLogModel> logs = kEmpty;
};

/// Asks whether the match log is available for a version of the game.
struct HttpRequestPingServer : HttpRequestBase {
    std::string version;
    HttpForm GetData() const;
};
struct HttpResponsePingServer : HttpResponseBase {
    Text ip;

    bool Success() const { return error == 0; }
    bool IsMaintain() const { return error == 1; }
    bool IsVersionMisMatch() const { return error == 2; }
};

struct ExternalHttpClient {
    /// Fetches the board with a player's matches. `done` gets null if that fails.
    static void FetchBattleLogs(const std::string& playfabId, int version,
                                std::function<void(const BattleLogBoardModel*)> done);
};

}  // namespace talvenor
