#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "model/net/accounts/PlayFabRecords.h"

namespace talvenor {

/// Asks the account service for an operation by its name, in the name of the player who is logged in.
///
///     PlayFabClient::Ask("GetTime", {}, [](const PlayFabClient::Json& data, const PlayFabError& error)
///     {...});
///
/// All answers come on the main thread. Without a service each is the error ServiceUnavailable.
class PlayFabClient {
public:
    using Json = nlohmann::ordered_json;
    /// Gets the data, or an error and nothing else.
    using Answer = std::function<void(const Json& data, const PlayFabError& error)>;

    virtual ~PlayFabClient();

    /// Sends an operation in the name of the ticket's owner. One with a path of its own, such as
    /// "Profile/SetProfileLanguage", takes the entity's token instead.
    virtual void Send(const Text& ticket, const std::string& operation, const Json& request,
                      Answer answer) = 0;

    /// Whether a URL belongs to the service.
    virtual bool IsAt(std::string_view) const { return false; }

    static void Ask(const std::string& operation, const Json& request, Answer answer = {});
    /// Asks in the name of an account that the player has logged in to without switching to it.
    static void AskAs(const LoginResult& login, const std::string& operation, const Json& request,
                      Answer answer = {});
    static void AskAsEntity(const std::string& operation, const Json& request, Answer answer = {});

    /// From now on the game asks as this player.
    static void LogIn(const LoginResult& login);
    /// The headers that tell a URL which player asks. None if it isn't the account service, because nobody
    /// else may get the ticket.
    static std::vector<std::string> HeadersFor(std::string_view url);
    static bool IsLoggedIn() { return Instance && !Instance->ticket_.empty(); }
    /// The id of the player who logged in last; empty before that.
    static Text PlayerId() { return Instance ? Instance->player_ : Text(); }
    /// Forgets the tickets, so the next request needs a new login.
    static void ForgetCredentials();

    /// Saves documents of the player under their keys, and tells `done` whether that worked. They are saved
    /// in order, so the newest text of a key stays. Before a login they wait for it. After a lost connection
    /// they are sent again, except those with a `done`, whose caller has to decide.
    static void UpdateUserData(const Map<Text, Text>& documents, std::function<void(bool isKept)> done = {});

    /// The client that talks to the service; null without one.
    static inline PlayFabClient* Instance = nullptr;

private:
    using Waiting = std::vector<std::function<void(bool)>>;

    void SaveDocuments();

    Text ticket_, entityToken_, player_;
    struct Document {
        Text text;
        bool isAwaited = false;
    };
    Map<Text, Document> unsaved_ = kEmpty;  // documents that wait for the running save to end
    Waiting waiting_;                       // the `done` callbacks of these documents
    std::shared_ptr<bool> saving_;
};

}  // namespace talvenor
