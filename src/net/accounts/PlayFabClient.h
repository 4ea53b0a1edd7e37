#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "model/net/accounts/PlayFabRecords.h"

namespace talvenor {

/// Calls operations of the account service by their names, for the player who is logged in.
///
///     PlayFabClient::Ask("GetTime", {}, [](const PlayFabClient::Json& data, const PlayFabError& error)
///     {...});
///
/// All answers come on the main thread. Without a service, each answer is the error ServiceUnavailable.
class PlayFabClient {
public:
    using Json = nlohmann::ordered_json;
    /// Called with the data, or with an error and no data.
    using Answer = std::function<void(const Json& data, const PlayFabError& error)>;

    virtual ~PlayFabClient();

    /// Calls an operation for the owner of the ticket. Operations with a path of their own, such as
    /// "Profile/SetProfileLanguage", need the entity token as `ticket`.
    virtual void Send(const Text& ticket, const std::string& operation, const Json& request,
                      Answer answer) = 0;

    /// Returns whether a URL belongs to the service.
    virtual bool IsServiceUrl(std::string_view) const { return false; }

    static void Ask(const std::string& operation, const Json& request, Answer answer = {});
    /// Calls an operation for an account that the player has logged in to without switching to it.
    static void AskAs(const LoginResult& login, const std::string& operation, const Json& request,
                      Answer answer = {});
    static void AskAsEntity(const std::string& operation, const Json& request, Answer answer = {});

    /// Makes this the player for whom Ask calls operations.
    static void LogIn(const LoginResult& login);
    /// Returns the headers that identify the player to the account service. Other URLs get none, because only
    /// the service may see the ticket.
    static std::vector<std::string> HeadersFor(std::string_view url);
    static bool IsLoggedIn() { return Instance && !Instance->ticket_.empty(); }
    /// Returns the id of the player who logged in last, or an empty text before the first login.
    static Text PlayerId() { return Instance ? Instance->player_ : Text(); }
    /// Forgets the tickets, so the next request needs a new login.
    static void ForgetCredentials();

    /// Saves documents of the player under their keys, and tells `done` whether that worked. Documents are
    /// saved in order, so the newest text of a key stays. While the player is logged out, they wait. If the
    /// connection is lost, they are sent again later, except those with a `done`, whose caller decides what
    /// to do. With `isRepeated`, these are sent again, too.
    static void UpdateUserData(const Map<Text, Text>& documents, std::function<void(bool isKept)> done = {},
                               bool isRepeated = false);

    /// The client that talks to the service; null without one.
    static inline PlayFabClient* Instance = nullptr;

private:
    using Waiting = std::vector<std::function<void(bool)>>;

    void SaveDocuments();

    Text ticket_, entityToken_, player_;
    struct Document {
        Text text;
        bool isRepeated = false;  // sent again after a lost connection
    };
    Map<Text, Document> unsaved_ = kEmpty;  // documents that the next save will send
    Waiting waiting_;                       // the `done` callbacks of these documents
    std::shared_ptr<bool> saving_;
};

}  // namespace talvenor
