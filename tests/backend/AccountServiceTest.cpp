
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <future>
#include <nlohmann/json.hpp>
#include <thread>

#include "HttpServer.h"
#include "TestClient.h"
#include "engine/io/Gzip.h"
#include "engine/io/Http.h"
#include "engine/time/Clock.h"
#include "model/net/messages/MailMessages.h"

namespace talvenor::backend {

using AccountServiceTest = BackendTest;

TEST_F(AccountServiceTest, KeepsAccountsAndNoneOfTheirSecrets) {
    Json first = LogIn("device of Ann");
    std::string ticket = first["SessionTicket"];
    EXPECT_TRUE(first["NewlyCreated"]);
    Ask("UpdateUserData", {{"Data", {{"Tutorial", "step 3"}, {"Notice", "x"}}}}, ticket);
    Ask("UpdateUserData", {{"Data", {{"Notice", nullptr}}}}, ticket);
    Ask("AddUsernamePassword", {{"Username", "Ann"}, {"Email", "ann@home"}, {"Password", "moonlight"}},
        ticket);
    Restart();

    EXPECT_EQ(Ask("GetUserData", Json::object(), ticket)["Data"], Json({{"Tutorial", {{"Value", "step 3"}}}}))
        << "the login still counts";
    Json again = LogIn("device of Ann");
    EXPECT_FALSE(again["NewlyCreated"]);
    EXPECT_EQ(again["PlayFabId"], first["PlayFabId"]);
    EXPECT_NE(LogIn("device of Ben")["PlayFabId"], first["PlayFabId"]);
    EXPECT_EQ(Ask("LoginWithEmailAddress", {{"Email", "ann@home"}, {"Password", "moonlight"}})["PlayFabId"],
              first["PlayFabId"]);

    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        if (!file.is_regular_file()) continue;
        std::string text = *Files::Read(file.path().string());
        for (const std::string& secret : {std::string("device of Ann"), std::string("moonlight"), ticket})
            EXPECT_EQ(text.find(secret), text.npos) << file.path();
    }
}

TEST_F(AccountServiceTest, SoManyDevicesComeBackByThemselves) {
    const Json first = LogIn("phone");
    const auto comesBack = [&](const std::string& device) {
        return Ask("LoginWithCustomID", {{"CustomId", device}, {"CreateAccount", false}})["PlayFabId"] ==
               first["PlayFabId"];
    };
    for (int i = 0; i < 40; ++i) {
        Ask("LinkCustomID", {{"CustomId", std::to_string(i)}}, first["SessionTicket"]);
        if (i == 20) EXPECT_TRUE(comesBack("phone"));
    }
    EXPECT_TRUE(comesBack("phone")) << "used lately";
    EXPECT_TRUE(comesBack("39"));
    EXPECT_FALSE(comesBack("0"));
}

TEST_F(AccountServiceTest, RefusesWhatItMust) {
    std::string ticket = LogIn("device")["SessionTicket"];
    Ask("AddUsernamePassword", {{"Email", "ann@home"}, {"Password", "moonlight"}}, ticket);
    struct Case {
        std::string operation, request, ticket;
        int error;
    };
    for (const Case& c : std::vector<Case>{
             {"LoginWithCustomID", R"({"CustomId": "unknown", "CreateAccount": false})", "", 1001},
             {"LoginWithCustomID", R"({"CustomId": 7, "CreateAccount": true})", "", 1000},
             {"LoginWithCustomID", R"({"CustomId": )", "", 1000},
             {"LoginWithEmailAddress", R"({"Email": "ann@home", "Password": "sunlight"})", "", 1142},
             {"UpdateUserData", R"({"Data": {"Tutorial": "x"}})", "", 1074},
             {"UpdateUserData", R"({"Data": {"Tutorial": "x"}})", ticket + "0", 1074},
             {"GetPlayerCombinedInfo", "{}", "../logins-1", 1074},
             {"UpdateUserData", "[]", ticket, 1000},
             {"UpdateUserData", R"({"Data": {"Tutorial": "x"}, "KeysToRemove": [7]})", ticket, 1000},
             {"GetPlayerProfile", R"({"PlayFabId": "../../x"})", ticket, 1001},
             {"MakeMeRich", "{}", ticket, 1000}})
        EXPECT_EQ(AskRaw(c.operation, c.request, c.ticket)["errorCode"], c.error) << c.operation << c.request;
    EXPECT_EQ(Ask("GetUserData", Json::object(), ticket)["Data"], Json::object());
}

static int ConnectTo(int port, const char* own = "127.0.0.1") {
    int fd = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in from{AF_INET, 0, {inet_addr(own)}, {}};
    EXPECT_EQ(bind(fd, reinterpret_cast<sockaddr*>(&from), sizeof from), 0);
    sockaddr_in to{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}};
    EXPECT_EQ(connect(fd, reinterpret_cast<sockaddr*>(&to), sizeof to), 0);
    return fd;
}

TEST_F(AccountServiceTest, SilentConnectionsKeepNobodyOut) {
    const auto isAnsweredBeside = [&](int count, HttpServer& server) {
        std::vector<int> silent(count);
        for (int& fd : silent) fd = ConnectTo(server.Port());
        auto call = Http::Send({.url = "http://127.0.0.1:" + std::to_string(server.Port()) + "/",
                                .method = HttpRequest::Method::Post,
                                .body = "x"});
        const bool isDone = Until([&] { return call.IsDone(); }, [&] { server.Update(); });
        for (int fd : silent) close(fd);
        return isDone && call.Response().status == 200;
    };
    const auto answer = [](const HttpServer::Request&) { return HttpServer::Answer{}; };
    HttpServer large(answer, std::chrono::hours(1)), small(answer, std::chrono::seconds(5), 8);
    EXPECT_TRUE(isAnsweredBeside(100, large)) << "there is room for more, so nobody has to leave first";
    EXPECT_TRUE(isAnsweredBeside(40, small)) << "the silent ones have to leave";
}

TEST_F(AccountServiceTest, NoRequestHoldsUpAllOthers) {
    const std::string deep = std::string(100'000, '[') + std::string(100'000, ']');
    EXPECT_EQ(AskRaw("LoginWithCustomID",
                     R"({"CustomId": "x", "InfoRequestParameters": )" + deep + "}")["errorCode"],
              1000);
    std::string wide = R"({"CustomId": "device", "CreateAccount": true)";
    for (int i = 0; i < 150'000; ++i) wide += ",\"" + std::to_string(i) + "\":1";
    const auto start = std::chrono::steady_clock::now();
    EXPECT_TRUE(AskRaw("LoginWithCustomID", wide + "}").contains("SessionTicket"));
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(8));
}

TEST_F(AccountServiceTest, DocumentsHaveRoomForWhatTheGameWritesAndNoMore) {
    const std::string ticket = LogIn("device")["SessionTicket"], half(600'000, 'x');
    EXPECT_TRUE(Ask("UpdateUserData", {{"Data", {{"Whisper", half}}}}, ticket).contains("DataVersion"));
    EXPECT_EQ(Ask("UpdateUserData", {{"Data", {{"News", half}}}}, ticket)["errorCode"], 1000);
    Json many;
    for (int i = 0; i < 2000; ++i) many[std::to_string(i)] = "";
    EXPECT_EQ(Ask("UpdateUserData", {{"Data", many}}, ticket)["errorCode"], 1000);
    EXPECT_EQ(Ask("GetUserData", Json::object(), ticket)["Data"].size(), 1u);
}

TEST_F(AccountServiceTest, AfterSomeWrongPasswordsEachDoublesTheWait) {
    const DateTime start = DateTime::Of(2030, 1, 10, 8);
    Clock::SetUtcNow(start);
    const std::string ticket = LogIn("device")["SessionTicket"];
    Ask("AddUsernamePassword", {{"Email", "ann@home"}, {"Password", "moonlight"}}, ticket);
    const auto errorAt = [&](int second, const char* password) {
        Clock::SetUtcNow(start.AddSeconds(second));
        return Ask("LoginWithEmailAddress", {{"Email", "ann@home"}, {"Password", password}})
            .value("errorCode", 0);
    };
    for (int i = 0; i < 5; ++i) EXPECT_EQ(errorAt(9, "sunlight"), 1142);
    EXPECT_EQ(errorAt(10, "sunlight"), 1142);
    EXPECT_EQ(errorAt(10, "moonlight"), 1199) << "too soon";
    EXPECT_EQ(errorAt(11, "starlight"), 1142);
    EXPECT_EQ(errorAt(12, "moonlight"), 1199) << "too soon";
    EXPECT_EQ(errorAt(13, "moonlight"), 0);
    EXPECT_EQ(errorAt(13, "moonlight"), 0);
}

TEST_F(AccountServiceTest, AMailedPasswordTakesTheOldOnesPlaceWhenItIsUsed) {
    TestClient ann(*this);
    ASSERT_EQ(ann.Connect(), 0);
    const auto logIn = [&](const std::string& password, int secondsLater = 60) {
        Clock::SetUtcNow(Clock::UtcNow().AddSeconds(secondsLater));  // wrong passwords cause a wait
        return Ask("LoginWithEmailAddress", {{"Email", "ann@home"}, {"Password", password}})
            .value("errorCode", 0);
    };
    Ask("AddUsernamePassword", {{"Email", "ann@home"}, {"Password", "moonlight"}}, ann.ticket);
    EXPECT_EQ(ann.ErrorOf(SendCustomMailRequest{.email = "ann@home"}), 0);
    const std::string id = ann.id, mail = *Files::Read(folder + "/mails/" + id + ".txt");
    const std::string_view before = "password is ";
    const size_t at = mail.find(before) + before.size();
    const std::string mailed = mail.substr(at, mail.find('.', at) - at);
    // No second mail is sent so soon, because it would make the first one's password invalid.
    EXPECT_EQ(ann.ErrorOf(SendCustomMailRequest{.email = "ann@home"}), 0);
    EXPECT_EQ(logIn("moonlight"), 0);
    for (int i = 0; i < 9; ++i) EXPECT_EQ(logIn("sunlight"), 1142);
    EXPECT_EQ(logIn("moonlight", 0), 1199) << "somebody has tried too much";
    EXPECT_EQ(logIn(mailed, 0), 0) << "the owner doesn't wait for him";
    EXPECT_EQ(logIn("moonlight"), 1142);
    EXPECT_EQ(logIn(mailed), 0);
}

TEST_F(AccountServiceTest, SlowWorkIsDoneOnTheRequestsOwnThread) {
    const auto thread = [] {
        return std::to_string(std::hash<std::thread::id>()(std::this_thread::get_id()));
    };
    HttpServer server([&](const HttpServer::Request& request) {
        if (!request.result) return HttpServer::Answer{.work = thread};
        return HttpServer::Answer{200, *request.result};
    });
    auto call = Http::Send({.url = "http://127.0.0.1:" + std::to_string(server.Port()) + "/",
                            .method = HttpRequest::Method::Post,
                            .body = "x"});
    ASSERT_TRUE(Until([&] { return call.IsDone(); }, [&] { server.Update(); }));
    EXPECT_EQ(call.Response().status, 200);
    EXPECT_NE(call.Response().body, thread());
}

TEST(HttpServerTest, WaitsForNoRequestForEver) {
    HttpServer server([](const HttpServer::Request&) { return HttpServer::Answer{}; },
                      std::chrono::milliseconds(200));
    const int fd = ConnectTo(server.Port());
    send(fd, "POST / HTTP/1.1\r\nX: ", 20, MSG_NOSIGNAL);
    char answer;
    int drops = 0;
    for (; drops < 100 && recv(fd, &answer, 1, MSG_DONTWAIT) < 0; ++drops) {  // until the server hangs up
        send(fd, "x", 1, MSG_NOSIGNAL);
        server.Update();
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
    EXPECT_LT(drops, 100);
    close(fd);
}

TEST(HttpServerTest, ASlowClientGetsTheWholeAnswer) {
    const std::string replay(16'000'000, 'x');
    HttpServer server(
        [&](const HttpServer::Request&) {
            return HttpServer::Answer{200, replay};
        },
        std::chrono::milliseconds(500));
    const int fd = ConnectTo(server.Port());
    const std::string_view request = "GET /replays/1 HTTP/1.1\r\nHost: x\r\n\r\n";
    send(fd, request.data(), request.size(), MSG_NOSIGNAL);
    std::string part(400'000, ' ');
    size_t length = 0;
    for (ssize_t count; (count = recv(fd, part.data(), part.size(), MSG_DONTWAIT)) != 0;) {
        if (count > 0) length += count;
        server.Update();
        std::this_thread::sleep_for(std::chrono::milliseconds(25));
    }
    EXPECT_GT(length, replay.size());
    close(fd);
}

TEST(HttpServerTest, AFullServerAnswersNewAndSlowClients) {
    HttpServer server(
        [](const HttpServer::Request&) {
            return HttpServer::Answer{200, "done"};
        },
        std::chrono::seconds(10), 12);
    const int slow = ConnectTo(server.Port());
    std::this_thread::sleep_for(std::chrono::milliseconds(1100));
    std::vector<int> clients(11);
    for (int& fd : clients) fd = ConnectTo(server.Port());
    clients.push_back(slow);
    std::this_thread::sleep_for(std::chrono::milliseconds(100));  // until the server has accepted all
    const std::string_view request = "POST / HTTP/1.1\r\nHost: x\r\n\r\n";
    for (const int fd : clients) send(fd, request.data(), request.size(), MSG_NOSIGNAL);
    for (const int fd : clients) {
        std::string answer;
        char letter;
        for (ssize_t count; (count = recv(fd, &letter, 1, MSG_DONTWAIT)) != 0; server.Update())
            if (count > 0) answer += letter;
        EXPECT_TRUE(answer.ends_with("done"));
        close(fd);
    }
}

TEST(HttpServerTest, FewBytesCostLittleMemory) {
    size_t longest = 0;
    HttpServer server([&](const HttpServer::Request& request) {
        longest = std::max(longest, request.body.size());
        return HttpServer::Answer{200, std::string(10'000, 'x')};
    });
    const auto lengthOfAnswer = [&](const std::string& headers, const std::string& body) {
        auto answer = std::async(std::launch::async, [&] {
            const std::string request = "POST / HTTP/1.1\r\nHost: x\r\n" + headers + "\r\n" + body;
            const int fd = ConnectTo(server.Port());
            send(fd, request.data(), request.size(), MSG_NOSIGNAL);
            char part[4096];
            ssize_t length = 0;
            for (ssize_t count; (count = recv(fd, part, sizeof part, 0)) > 0;) length += count;
            close(fd);
            return length;
        });
        while (answer.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready) server.Update();
        return answer.get();
    };
    std::string manyTimes = "Range: bytes=0-";
    for (int i = 0; i < 100; ++i) manyTimes += ",0-";
    EXPECT_LT(lengthOfAnswer("Content-Length: 1\r\n" + manyTimes + "\r\n", "x"), 11'000);

    const std::string packed = Gzip(std::string(1'000'000, 'x'));
    lengthOfAnswer("Content-Encoding: gzip\r\nContent-Length: " + std::to_string(packed.size()) + "\r\n",
                   packed);
    EXPECT_EQ(longest, packed.size());

    std::string pieces;
    for (int i = 0; i < 100; ++i) pieces += "10000\r\n" + std::string(0x10000, 'x') + "\r\n";
    lengthOfAnswer("Transfer-Encoding: chunked\r\n", pieces + "0\r\n\r\n");
    EXPECT_EQ(longest, packed.size());
}

TEST_F(AccountServiceTest, AnAccountThatCannotBeSavedIsNotCreated) {
    FillDisk();
    EXPECT_EQ(LogIn("device")["errorCode"], 1123);
    EXPECT_EQ(LogIn("device")["errorCode"], 1123) << "the next start would not know the account";
    EmptyDisk();
    const Json account = LogIn("device");
    EXPECT_TRUE(account["NewlyCreated"]);

    const auto link = [&] {
        return Ask("LinkFacebookAccount", {{"AccessToken", "x"}}, account["SessionTicket"]);
    };
    FillDisk();
    EXPECT_EQ(link()["errorCode"], 1123);
    EmptyDisk();
    EXPECT_EQ(link(), Json::object());
}

TEST_F(AccountServiceTest, TheLimitOfNewAccountsHoldsForEachAddress) {
    Clock::SetUtcNow(DateTime::Of(2030, 5, 7));
    const auto isLetIn = [&](const char* from, int device) {
        const std::string body =
            Json{{"CustomId", from + std::to_string(device)}, {"CreateAccount", true}}.dump();
        const std::string request = "POST /Client/LoginWithCustomID HTTP/1.1\r\nHost: x\r\nContent-Length: " +
                                    std::to_string(body.size()) + "\r\n\r\n" + body;
        const int fd = ConnectTo(std::stoi(backend->Url().substr(backend->Url().rfind(':') + 1)), from);
        send(fd, request.data(), request.size(), MSG_NOSIGNAL);
        char answer[13] = "";
        EXPECT_TRUE(Until([&] { return recv(fd, answer, 12, MSG_DONTWAIT) == 12; }, [] {}));
        close(fd);
        return std::string_view(answer) == "HTTP/1.1 200";
    };
    int made = 0;
    while (made < 200 && isLetIn("127.0.0.2", made)) ++made;
    EXPECT_EQ(made, 100);
    EXPECT_TRUE(isLetIn("127.0.0.2", 0)) << "he has this one";
    EXPECT_TRUE(isLetIn("127.0.0.3", 0));
    Clock::SetUtcNow(DateTime::Of(2030, 5, 8));
    EXPECT_TRUE(isLetIn("127.0.0.2", made));
}

TEST_F(AccountServiceTest, ADamagedRecordIsNotWrittenOver) {
    allowedErrors.push_back("can't be read");
    const std::string id = LogIn("device")["PlayFabId"];
    for (const std::string& damaged : {Data().Read("players", id)->substr(0, 100), std::string("null")}) {
        Data().Write("players", id, damaged);
        Restart();
        const Json answer = LogIn("device");
        EXPECT_EQ(answer["errorCode"], 1123) << damaged;
        EXPECT_EQ(answer["errorDetails"]["DamagedFile"][0], folder + "/records.db, player " + id)
            << "the player reads which";
        EXPECT_EQ(Data().Read("players", id), damaged);
    }
    const std::string ticket = LogIn("another device")["SessionTicket"];
    EXPECT_TRUE(Ask("GetLeaderboard", {{"StatisticName", "stage"}}, ticket).contains("Leaderboard"));
    Restart();
    backend.reset();
    Files::Write(folder + "/records.db", "damaged");
    Restart();
    EXPECT_FALSE(LogIn("another device")["NewlyCreated"]);
    backend.reset();
    for (const char* file : {"/records.db", "/records.db.backup"}) Files::Write(folder + file, "damaged");
    EXPECT_ANY_THROW(Restart());
}

}  // namespace talvenor::backend
