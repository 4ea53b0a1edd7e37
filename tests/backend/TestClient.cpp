#include "TestClient.h"

#include <nlohmann/json.hpp>

namespace talvenor::backend {

TestClient::TestClient(BackendTest& test, const std::string& device) : test(test) {
    const Json account = test.LogIn(device);
    id = account["PlayFabId"];
    ticket = account["SessionTicket"];
    servers = account["InfoResultPayload"]["TitleData"]["RELEASE_SERVERS_REAL_V2"];
    router.Subscribe<SyncDataMessage>([this](SyncDataMessage& news, NetPlayer&) { Take(*news.Receipt); });
}

int TestClient::Connect(LoginRequest login, int port) {
    connection.Stop();
    me = nullptr;
    hasEnded = false;
    const Json server = Json::parse(servers)["Servers"]["1"][0];
    EXPECT_EQ(server["version"], "7");
    connection.StartUDP(server["ip"], port ? port : server["port"].get<int>(), "open sesame");
    if (!Until([this] { return me || hasEnded; }) || !me) return -1;
    login.playerId = id;
    login.sessionTicket = ticket;
    auto answer = Ask(login);
    if (answer.Header.Error) return answer.Header.Error;
    me->Token = answer.token;
    Take(*answer.Receipt);
    return 0;
}

Text TestClient::Hero(const std::string& itemId) const {
    for (const Text& item : known.JsonUpdateItems)
        if (const Json json = Json::parse(item); json["ItemId"] == itemId)
            return json["ItemInstanceId"].get<std::string>();
    return nullptr;
}

}  // namespace talvenor::backend
