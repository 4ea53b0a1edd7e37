
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "BackendTest.h"
#include "HttpServer.h"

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

TEST(HttpServerTest, WaitsForNoRequestForEver) {
    HttpServer server([](const HttpServer::Request&) { return HttpServer::Answer{}; },
                      std::chrono::milliseconds(200));
    int fd = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in to{AF_INET, htons(server.Port()), {htonl(INADDR_LOOPBACK)}, {}};
    ASSERT_EQ(connect(fd, reinterpret_cast<sockaddr*>(&to), sizeof to), 0);
    send(fd, "POST / HTTP/1.1\r\nX: ", 20, MSG_NOSIGNAL);
    char answer;
    int drops = 0;
    for (; drops < 100 && recv(fd, &answer, 1, MSG_DONTWAIT) < 0; ++drops) {  // until it hangs up
        send(fd, "x", 1, MSG_NOSIGNAL);
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
    EXPECT_LT(drops, 100);
    close(fd);
}

TEST_F(AccountServiceTest, WhatTheDiskDoesNotTakeHasNotHappened) {
    std::filesystem::create_directories(folder + "/logins.json.new");
    EXPECT_EQ(LogIn("device")["errorCode"], 1123);
    EXPECT_EQ(LogIn("device")["errorCode"], 1123) << "the next start would not know the account";
    std::filesystem::remove(folder + "/logins.json.new");
    EXPECT_TRUE(LogIn("device")["NewlyCreated"]);
}

TEST_F(AccountServiceTest, ADamagedFileIsNotWrittenOver) {
    const std::string id = LogIn("device")["PlayFabId"];
    const std::string file = folder + "/players/" + id + ".json";
    const std::string half = Files::Read(file)->substr(0, 100);
    Files::Write(file, half);
    Restart();
    EXPECT_EQ(LogIn("device")["errorCode"], 1123);
    EXPECT_EQ(*Files::Read(file), half);
    const std::string ticket = LogIn("another device")["SessionTicket"];
    EXPECT_TRUE(Ask("GetLeaderboard", {{"StatisticName", "stage"}}, ticket).contains("Leaderboard"));
    Files::Write(folder + "/logins.json", "{");
    EXPECT_ANY_THROW(Restart());
}

}  // namespace talvenor::backend
