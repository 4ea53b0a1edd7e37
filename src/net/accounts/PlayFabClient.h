#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "model/net/accounts/PlayFabRecords.h"

namespace talvenor {

/// What the game asks of the account service: an operation by its name, as the player who is logged in.
///
///     PlayFabClient::Ask("GetTime", {}, [](const PlayFabClient::Json& data, const PlayFabError& error)
///     {...});
///
/// All answers come on the main thread. Without a service each is ServiceUnavailable.
class PlayFabClient {
public:
    using Json = nlohmann::ordered_json;
    /// Gets the data, or an error and nothing else.
    using Answer = std::function<void(const Json& data, const PlayFabError& error)>;

    virtual ~PlayFabClient();

    /// Sends an operation in the name of whoever this ticket was given to. One with a path of its own, such
    /// as "Profile/SetProfileLanguage", takes the entity's token instead.
    virtual void Send(const Text& ticket, const std::string& operation, const Json& request,
                      Answer answer) = 0;

    /// Whether the service answers there.
    virtual bool IsAt(std::string_view) const { return false; }

    static void Ask(const std::string& operation, const Json& request, Answer answer = {});
    /// In the name of an account that the player has only looked into.
    static void AskAs(const LoginResult& login, const std::string& operation, const Json& request,
                      Answer answer = {});
    static void AskAsEntity(const std::string& operation, const Json& request, Answer answer = {});

    /// From now on the game asks as this player.
    static void LogIn(const LoginResult& login);
    /// What tells whoever answers at an address who asks: nothing when it isn't the account service, since
    /// the ticket is no business of others.
    static std::vector<std::string> HeadersFor(std::string_view url);
    static bool IsLoggedIn() { return Instance && !Instance->ticket_.empty(); }
    /// Who has logged in; empty before that.
    static Text PlayerId() { return Instance ? Instance->player_ : Text(); }
    /// The next request needs a new login.
    static void ForgetCredentials();

    /// Keeps texts of the player's own under their keys, and answers whether it has. They are saved in the
    /// order they come, so the newest text of a key stays. Before a login they wait for it, and after a cut
    /// for the connection, unless somebody waits for the answer: he knows then what to do.
    static void UpdateUserData(const Map<Text, Text>& documents, std::function<void(bool isKept)> done = {});

    /// Set by whoever talks to the service.
    static inline PlayFabClient* Instance = nullptr;

private:
    using Waiting = std::vector<std::function<void(bool)>>;

    void SaveDocuments();

    Text ticket_, entityToken_, player_;
    struct Document {
        Text text;
        bool isAwaited = false;
    };
    Map<Text, Document> unsaved_ = kEmpty;  // those that wait for the save under way
    Waiting waiting_;                       // for them
    std::shared_ptr<bool> saving_;
};

}  // namespace talvenor
