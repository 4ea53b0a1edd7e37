#include "BackendTest.h"

#include <nlohmann/json.hpp>

#include "engine/io/Http.h"
#include "net/accounts/PFClientHelper.h"

namespace talvenor::backend {

constexpr const char* kTables[] = {"players", "clans", "logins", "boards"};

void BackendTest::FillDisk() {
    allowedErrors.push_back("records.db: ");
    for (const std::string table : kTables)
        Data().Run("CREATE TEMP TRIGGER full_" + table + " BEFORE INSERT ON " + table +
                   " BEGIN SELECT RAISE(ROLLBACK, 'the disk is full'); END");
}
void BackendTest::EmptyDisk() const {
    for (const std::string table : kTables) Data().Run("DROP TRIGGER full_" + table);
}

Json BackendTest::Ask(const std::string& operation, Json request, const std::string& ticket) {
    if (operation.starts_with("Login") || operation == "GetPlayerCombinedInfo")
        request["InfoRequestParameters"] = PFClientHelper::AllInfoParameters();
    return AskRaw(operation, request.dump(), ticket);
}

Json BackendTest::AskRaw(const std::string& operation, const std::string& body, const std::string& ticket) {
    auto call = Http::Send({.url = backend->Url() + "/Client/" + operation,
                            .method = HttpRequest::Method::Post,
                            .body = body,
                            .headers = {"Content-Type: application/json", "X-Authorization: " + ticket}});
    if (!Until([&] { return call.IsDone(); }, [] {})) return "no answer";
    Json answer = Json::parse(call.Response().body, nullptr, false);
    return answer.contains("data") ? answer["data"] : answer;
}

Json BackendTest::LogIn(const std::string& customId) {
    return Ask("LoginWithCustomID", {{"CustomId", customId}, {"CreateAccount", true}});
}

}  // namespace talvenor::backend
