#include "support/TestAccounts.h"

#include <nlohmann/json.hpp>

#include "engine/describe/Json.h"

namespace talvenor {

TestAccounts::TestAccounts() {
    Instance = this;
    answers["LoginWithCustomID"] = [this](const Json&) {
        return Json{{"PlayFabId", "player"},
                    {"SessionTicket", "ticket"},
                    {"EntityToken", {{"Entity", {{"Id", "entity"}}}}},
                    {"InfoResultPayload", Information()}};
    };
    answers["GetPlayerCombinedInfo"] = [this](const Json&) {
        return Json{{"InfoResultPayload", Information()}};
    };
    answers["GetTitleData"] = [this](const Json&) { return Json{{"Data", Json::parse(ToJson(titleData))}}; };
    answers["GetUserData"] = [this](const Json&) { return Json{{"Data", Json::parse(ToJson(documents))}}; };
    answers["UpdateUserData"] = [this](const Json& request) {
        for (const auto& [key, text] : request["Data"].items())
            documents[Text(key)] = text.get<std::string>();
        return Json::object();
    };
}

void TestAccounts::Send(const Text&, const std::string& operation, const Json& request, Answer answer) {
    ++asked[operation];
    const auto known = answers.find(operation);
    if (isBroken && !operation.starts_with("Login"))
        return answer(Json::object(), PlayFabError{.Error = PlayFabError::ServiceUnavailable});
    if (known == answers.end()) return answer(Json::object(), {});
    Json data;
    try {
        data = known->second(request);
    } catch (const PlayFabError& error) {
        return answer(Json::object(), error);
    }
    answer(data, {});
}

PlayFabClient::Json TestAccounts::Information() const {
    Json list = Json::array();
    for (const auto& [name, value] : statistics) list.push_back({{"StatisticName", name}, {"Value", value}});
    return {{"TitleData", Json::parse(ToJson(titleData))},
            {"UserInventory", Json::parse(ToJson(inventory))},
            {"UserReadOnlyData", Json::parse(ToJson(readOnlyDocuments))},
            {"UserData", Json::parse(ToJson(documents))},
            {"PlayerStatistics", list}};
}

}  // namespace talvenor
