/*
 * Fetches a player's match board from the match log and hands it over as objects. The request goes
 * through HttpRequestManager, which turns a missing or unreadable answer into an error number, so
 * one callback handles success and failure alike.
 */
#include "spare/realtime/ExternalHttpClient.h"

#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Settings.h"
#include "spare/realtime/MatchLogRequests.h"

namespace talvenor {

DESCRIBE(BattleLogModel,
         MEMBERS(playfabID, rank, displayName, clanName, avatar, avatarFrame, leagueIcon, rankPoint,
                 changeBalancePoint, winRound, totalRound, kingAvatar, chessPies, chessStars, createTime,
                 mode, matchInfoID, running, session, id));
DESCRIBE(BattleLogBoardModel, MEMBERS(version, logs));
DESCRIBE(HttpResponsePingServer, Extends<HttpResponseBase>(), MEMBERS(ip));

HttpForm HttpRequestPingServer::GetData() const {
    HttpForm form;
    form.AddField("cmd", "ping");
    form.AddField("app_id", 20);
    form.AddField("secret_key", Settings::Get("matchLog.secret"));
    form.AddField("version", version);
    return form;
}

void ExternalHttpClient::FetchBattleLogs(const std::string& playfabId, int version,
                                         std::function<void(const BattleLogBoardModel*)> done) {
    FetchBattleLogs2ESRequest request;
    request.playfabID = playfabId;
    request.version = version;
    HttpRequestManager::Instance().SendRequest<FetchBattleLogsResponse>(
        request, [done = std::move(done)](FetchBattleLogsResponse& answer, const auto&) {
            if (answer.error != 0 || answer.board.empty()) return done(nullptr);
            // The board is JSON inside a text of the JSON answer, so it has to be parsed
            // separately here.
            auto board = FromJson<BattleLogBoardModel>(answer.board);
            // The board is a local variable, so `done` must copy what it wants to keep: the
            // pointer is only valid during this call.
            done(board ? &*board : nullptr);
        });
}

}  // namespace talvenor
