#include "net/accounts/PlayFabClient.h"

#include <nlohmann/json.hpp>

#include "engine/core/Log.h"
#include "net/NetSignals.h"

namespace talvenor {

static const bool follows = [] {
    Messages::Of(MessageType::OnReLoginSuccessful).Add([] { PlayFabClient::UpdateUserData(kEmpty); });
    return true;
}();

PlayFabClient::~PlayFabClient() {
    if (Instance == this) Instance = nullptr;
}

void PlayFabClient::Ask(const std::string& operation, const Json& request, Answer answer) {
    AskAs({.SessionTicket = Instance ? Instance->ticket_ : Text()}, operation, request, std::move(answer));
}

void PlayFabClient::AskAs(const LoginResult& login, const std::string& operation, const Json& request,
                          Answer answer) {
    if (!answer) answer = [](const Json&, const PlayFabError&) {};
    if (Instance) return Instance->Send(login.SessionTicket, operation, request, std::move(answer));
    answer(Json::object(), PlayFabError{.Error = PlayFabError::ServiceUnavailable,
                                        .ErrorMessage = "There is no account service"});
}

void PlayFabClient::AskAsEntity(const std::string& operation, const Json& request, Answer answer) {
    AskAs({.SessionTicket = Instance ? Instance->entityToken_ : Text()}, operation, request,
          std::move(answer));
}

void PlayFabClient::LogIn(const LoginResult& login) {
    if (!Instance) return;
    Instance->ticket_ = login.SessionTicket;
    Instance->entityToken_ = login.EntityToken;
    if (std::exchange(Instance->player_, login.PlayFabId) != login.PlayFabId) {
        Instance->unsaved_.clear();
        for (const auto& done : std::exchange(Instance->waiting_, {})) done(false);
    }
    Instance->SaveDocuments();
}

std::vector<std::string> PlayFabClient::HeadersFor(std::string_view url) {
    if (!IsLoggedIn() || !Instance->IsServiceUrl(url)) return {};
    return {"X-Authorization: " + Instance->ticket_};
}

void PlayFabClient::ForgetCredentials() {
    if (Instance) Instance->ticket_ = Instance->entityToken_ = Text();
}

void PlayFabClient::UpdateUserData(const Map<Text, Text>& documents, std::function<void(bool)> done,
                                   bool isRepeated) {
    if (!Instance) {
        if (done) done(false);
        return;
    }
    for (const auto& [key, text] : documents) Instance->unsaved_[key] = {text, !done || isRepeated};
    if (done) Instance->waiting_.push_back(std::move(done));
    Instance->SaveDocuments();
}

/// Saves one batch at a time: requests have connections of their own and could overtake each other, but the
/// newest text has to arrive last.
void PlayFabClient::SaveDocuments() {
    if (saving_ || unsaved_.empty() || ticket_.empty()) return;
    Json data = Json::object();
    std::string keys;
    const auto sent = std::exchange(unsaved_, kEmpty);
    for (const auto& [key, document] : sent) {
        data[key] = document.text;
        keys += " " + std::string(key);
    }
    saving_ = std::make_shared<bool>();
    Send(ticket_, "UpdateUserData", {{"Data", data}},
         [this, keys, sent, player = player_, alive = std::weak_ptr(saving_),
          waiting = std::exchange(waiting_, {})](const Json&, const PlayFabError& error) {
             error ? LogError("These documents were not saved:{}", keys) : LogInfo("Saved:{}", keys);
             for (const auto& done : waiting) done(!error);
             if (alive.expired()) return;
             saving_ = nullptr;
             const bool hasNewer = !unsaved_.empty();
             if (error.Error == PlayFabError::ServiceUnavailable && player == player_)
                 for (const auto& [key, document] : sent)
                     if (document.isRepeated && !unsaved_.Contains(key)) unsaved_[key] = document;
             if (hasNewer) SaveDocuments();
         });
}

}  // namespace talvenor
