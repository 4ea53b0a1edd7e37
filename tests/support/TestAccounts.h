#pragma once

#include <map>
#include <nlohmann/json.hpp>

#include "engine/describe/Json.h"
#include "net/accounts/PlayFabClient.h"

namespace talvenor {

/// An account service that answers at once, lets every custom id in as the same player and keeps his
/// documents. Tests add further operations to `answers`; a function that throws a PlayFabError refuses.
struct TestAccounts : PlayFabClient {
    using Function = std::function<Json(const Json& request)>;

    Map<Text, Text> titleData, documents, readOnlyDocuments;
    Map<Text, int> statistics;
    Items inventory;
    bool isBroken = false;  // refuses everything but logins
    std::map<std::string, Function> answers;
    std::map<std::string, int> asked;  // how often, by operation

    TestAccounts() {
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
        answers["GetTitleData"] = [this](const Json&) { return Json{{"Data", AsJson(titleData)}}; };
        answers["GetUserData"] = [this](const Json&) { return Json{{"Data", AsJson(documents)}}; };
        answers["UpdateUserData"] = [this](const Json& request) {
            for (const auto& [key, text] : request["Data"].items())
                documents[Text(key)] = text.get<std::string>();
            return Json::object();
        };
    }

    void Send(const Text&, const std::string& operation, const Json& request, Answer answer) override {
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

    template <class T>
    static Json AsJson(const T& value) {
        return Json::parse(ToJson(value));
    }
    Json Information() const {
        Json list = Json::array();
        for (const auto& [name, value] : statistics)
            list.push_back({{"StatisticName", name}, {"Value", value}});
        return {{"TitleData", AsJson(titleData)},
                {"UserInventory", AsJson(inventory)},
                {"UserReadOnlyData", AsJson(readOnlyDocuments)},
                {"UserData", AsJson(documents)},
                {"PlayerStatistics", list}};
    }
};

}  // namespace talvenor
