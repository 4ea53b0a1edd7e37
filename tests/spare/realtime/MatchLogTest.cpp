/*
 * Sends match log requests to a local web server and checks the forms that arrive and the
 * responses that come back. The server's handler stores the path and body of each request and
 * replies with the text a test has chosen. Ask sets that text, sends, and turns the loop until the
 * callback has run. The mutex guards what the handler shares with the tests.
 */
#include <mutex>
#include <thread>

#include "engine/io/Settings.h"
#include "spare/realtime/MatchLogRequests.h"
#include "support/EngineTest.h"
#include "support/WebServer.h"

namespace talvenor {

struct MatchLogTest : EngineTest {
    std::string answer;
    std::vector<std::string> paths, bodies;
    std::mutex mutex;
    WebServer service{[this](const std::string& request) {
        std::lock_guard lock(mutex);
        paths.push_back(request.substr(0, request.find(" HTTP")));
        // The blank line that ends the headers takes four characters, which are skipped.
        bodies.push_back(request.substr(request.find("\r\n\r\n") + 4));
        // The text 404 doubles as the switch for an error status.
        return WebServer::Reply(answer == "404" ? 404 : 200, answer);
    }};

    MatchLogTest() {
        Settings::Set("matchLog.host", service.Url(""));
        Settings::Set("matchLog.clientKey", "reader");
        Settings::Set("matchLog.serverKey", "writer");
        Settings::Set("realtime.secret", "secret");
    }
    template <class Response = HttpResponseBase, class Request>
    Response Ask(Request request, std::string reply = "{}") {
        {
            std::lock_guard lock(mutex);  // an earlier request may still be answered
            answer = std::move(reply);
        }
        std::optional<Response> response;
        HttpRequestManager::Instance().SendRequest<Response>(
            request, [&](Response& r, const Request&) { response = r; });
        for (int i = 0; i < 2000 && !response; ++i) {
            Loop::Frame(0.01);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // Throws if no response came within the 2000 rounds, which fails the test.
        return response.value();
    }
};

TEST_F(MatchLogTest, SendsForms) {
    FetchNewestMatch2ESRequest newest;
    newest.roomID = 7;
    newest.playfabID = "a b&c";
    Ask(newest);
    UpdateMatchStatusEnd2ESRequest end;
    end.userPFIDs = {"P"};
    end.listChess = {{1, 2}, {3}};
    // List values differ in the form: filled ones are JSON with the punctuation escaped, kEmpty
    // becomes [], and one that was not set, such as listWinRound, becomes null.
    end.listRound = kEmpty;
    Ask(end);
    StartBattleSignalRequest signal;
    signal.port = 5000;
    Ask(signal);
    EXPECT_EQ(paths,
              (std::vector<std::string>{"POST /fetchNewestMatch", "POST /updateMatchStatusEnd", "POST /"}));
    EXPECT_EQ(bodies,
              (std::vector<std::string>{
                  "key=reader&room=7&id=a%20b%26c",
                  "key=writer&session=0&matchLength=0&matchInfoID=&userPFIDs=%5b%22P%22%5d&listWinRound="
                  "null&listRound=%5b%5d&listChess=%5b%5b1%2c2%5d%2c%5b3%5d%5d&rank=null",
                  "cmd=startedBattle&app_id=20&secret_key=secret&port=5000"}));
}

TEST_F(MatchLogTest, EveryRequestIsAnswered) {
    struct {
        const char* reply;
        int error;
        Text board;
    } cases[] = {{R"({"error":0,"board":"[]"})", 0, "[]"},
                 {R"({"error":5})", 5, nullptr},
                 {"", -1, nullptr},
                 {"404", -1, nullptr},
                 {R"({"board":"half)", 1, nullptr}};
    // A failure still has to reach the callback, or Ask would throw. An error status gives -1,
    // JSON that breaks off gives 1, and in both cases the board stays null.
    for (const auto& c : cases) {
        auto response = Ask<FetchBattleLogsResponse>(FetchBattleLogs2ESRequest(), c.reply);
        EXPECT_EQ(response.error, c.error) << c.reply;
        EXPECT_EQ(response.board, c.board) << c.reply;
    }
}

TEST_F(MatchLogTest, AsksOneAfterTheOther) {
    std::vector<std::string> order;
    for (const char* id : {"first", "second"}) {
        FetchMatch2ESRequest request;
        request.matchID = id;
        HttpRequestManager::Instance().SendRequest<FetchMatch2ESResponse>(
            request, [&](FetchMatch2ESResponse&, const FetchMatch2ESRequest& asked) {
                order.push_back(asked.matchID);
                std::lock_guard lock(mutex);
                // The request just answered is already in order, so at most one more may have
                // reached the server by now.
                EXPECT_LE(paths.size(), order.size() + 1);
            });
    }
    // Queues up behind the other two, so its response means that both callbacks have run.
    Ask(FetchMatch2ESRequest());
    EXPECT_EQ(order, (std::vector<std::string>{"first", "second"}));
}

}  // namespace talvenor
