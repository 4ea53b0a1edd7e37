/*
 * Builds the form of the ping request and fetches a player's battle logs over HTTP, turning the
 * JSON text in the answer into a BattleLogBoardModel.
 */
#include "net/legacy/ExternalHttpClient.h"

#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Settings.h"
#include "net/legacy/MatchLogRequests.h"

namespace talvenor {

// These descriptions give the fields no numbers, unlike those of the game server's messages.
// FromJson needs them to fill the board and its logs.
DESCRIBE(BattleLogModel, Member<&Self::playfabID>(), Member<&Self::rank>(), Member<&Self::displayName>(),
         Member<&Self::clanName>(), Member<&Self::avatar>(), Member<&Self::avatarFrame>(),
         Member<&Self::leagueIcon>(), Member<&Self::rankPoint>(), Member<&Self::changeBalancePoint>(),
         Member<&Self::winRound>(), Member<&Self::totalRound>(), Member<&Self::kingAvatar>(),
         Member<&Self::chessPies>(), Member<&Self::chessStars>(), Member<&Self::createTime>(),
         Member<&Self::mode>(), Member<&Self::matchInfoID>(), Member<&Self::running>(),
         Member<&Self::session>(), Member<&Self::id>());
DESCRIBE(BattleLogBoardModel, Member<&Self::version>(), Member<&Self::logs>());
DESCRIBE(HttpResponsePingServer, Extends<HttpResponseBase>(), Member<&Self::ip>());

HttpForm HttpRequestPingServer::GetData() const {
    HttpForm form;
    form.AddField("cmd", "ping");
    form.AddField("app_id", 20);
    form.AddField("secret_key", Settings::Get("matchLog.secret"));
    form.AddField("version", version);
    return form;
}

// Calls done with null if the answer has an error, its board is empty or the JSON can't be read,
// so the caller has one case to check for all three.
void ExternalHttpClient::FetchBattleLogs(const std::string& playfabId, int version,
                                         std::function<void(const BattleLogBoardModel*)> done) {
    FetchBattleLogs2ESRequest request;
    request.playfabID = playfabId;
    request.version = version;
    HttpRequestManager::Instance().SendRequest<FetchBattleLogsResponse>(
        request, [done = std::move(done)](FetchBattleLogsResponse& answer, const auto&) {
            if (answer.error != 0 || answer.board.empty()) return done(nullptr);
            auto board = FromJson<BattleLogBoardModel>(answer.board);
            // The board is local to this callback: done must copy what it wants to keep, because
            // the pointer is invalid afterwards.
            done(board ? &*board : nullptr);
        });
}

}  // namespace talvenor
