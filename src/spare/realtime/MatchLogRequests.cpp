/*
 * Turns the requests to the match log, and the start signal of a battle server, into forms.
 * HttpRequestManager calls GetData when a request is handed to it, and posts the result to the
 * request's path. The first field is a key from the settings, one for requests that fetch and
 * another for those that update. The start signal carries a secret of its own instead.
 */
#include "spare/realtime/MatchLogRequests.h"

#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Settings.h"

namespace talvenor {

// ReadJson fills an answer by these descriptions. The other two extend the base, so that `error`
// arrives along with their own member.
DESCRIBE(HttpResponseBase, MEMBERS(error));
DESCRIBE(FetchBattleLogsResponse, Extends<HttpResponseBase>(), MEMBERS(board));
DESCRIBE(FetchMatch2ESResponse, Extends<HttpResponseBase>(), MEMBERS(match));

namespace {

HttpForm FormOf(const char* keySetting) {
    HttpForm form;
    form.AddField("key", Settings::Get(keySetting));
    return form;
}
HttpForm ReadersForm() { return FormOf("matchLog.clientKey"); }
HttpForm WritersForm() { return FormOf("matchLog.serverKey"); }

}  // namespace

HttpForm FetchBattleLogs2ESRequest::GetData() const {
    HttpForm form = ReadersForm();
    form.AddField("id", playfabID);
    form.AddField("version", version);
    return form;
}

HttpForm FetchMatch2ESRequest::GetData() const {
    HttpForm form = ReadersForm();
    form.AddField("id", matchID);
    return form;
}

HttpForm FetchNewestMatch2ESRequest::GetData() const {
    HttpForm form = ReadersForm();
    form.AddField("room", roomID);
    form.AddField("id", playfabID);
    return form;
}

HttpForm UpdateMatchReward2ESRequest::GetData() const {
    HttpForm form = WritersForm();
    form.AddField("playfabID", playfabID);
    form.AddField("rankPoint", rankPoint);
    form.AddField("changeBalancePoint", changeBalancePoint);
    form.AddField("rank", rank);
    form.AddField("session", session);
    return form;
}

HttpForm UpdateMatchStatusEnd2ESRequest::GetData() const {
    HttpForm form = WritersForm();
    form.AddField("session", session);
    form.AddField("matchLength", matchLength);
    form.AddField("matchInfoID", matchInfoID);
    // A form only has flat text, so the lists travel as JSON. AddField then escapes it: [1,2] goes
    // out as %5b1%2c2%5d.
    form.AddField("userPFIDs", ToJson(userPFIDs));
    form.AddField("listWinRound", ToJson(listWinRound));
    form.AddField("listRound", ToJson(listRound));
    form.AddField("listChess", ToJson(listChess));
    form.AddField("rank", ToJson(rank));
    return form;
}

// SendRequest must be given the host for this one, or it would go to the match log. The path is
// empty, so the URL is the host and a slash.
HttpForm StartBattleSignalRequest::GetData() const {
    HttpForm form;
    form.AddField("cmd", "startedBattle");
    form.AddField("app_id", 20);
    form.AddField("secret_key", Settings::Get("realtime.secret"));
    form.AddField("port", port);
    return form;
}

}  // namespace talvenor
