#pragma once

#include <map>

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

    TestAccounts();
    void Send(const Text&, const std::string& operation, const Json& request, Answer answer) override;
    Json Information() const;
};

}  // namespace talvenor
