#pragma once

#include <functional>
#include <initializer_list>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <string_view>

#include "OwnServers.h"
#include "engine/describe/Json.h"

namespace talvenor::backend {

class PlayerStore;
struct StoredPlayer;

using Json = nlohmann::ordered_json;

/// Thrown by an operation: what went wrong, as the client knows it.
struct AccountError {
    int code;
    const char* name;
};
inline constexpr AccountError kInvalidParams{1000, "InvalidParams"},
    kAccountNotFound{1001, "AccountNotFound"}, kAccountAlreadyLinked{1011, "AccountAlreadyLinked"},
    kLinkedAccountAlreadyClaimed{1012, "LinkedAccountAlreadyClaimed"},
    kEmailNotAvailable{1006, "EmailAddressNotAvailable"}, kNameNotAvailable{1058, "NameNotAvailable"},
    kNotAuthenticated{1074, "NotAuthenticated"}, kServiceUnavailable{1123, "ServiceUnavailable"},
    kInvalidEmailOrPassword{1142, "InvalidEmailOrPassword"}, kTooManyTries{1199, "TooManyTries"};

/// Thrown by an operation that needs something slow, before it has changed anything: the request's own thread
/// does it, and then the operation begins anew with the result.
struct SlowWork {
    std::function<std::string()> run;
};

/// What somebody asks of the account service.
struct AccountRequest {
    const Json& json;
    StoredPlayer* player;  // who asks; null in a login until somebody is found
    PlayerStore& players;
    const OwnServers& servers;
    const std::string& address;  // whence the request comes
    const std::optional<std::string>& resultOfWork;

    /// Null when it is missing; null has no entries.
    const Json& Member(const char* name) const;
    std::string Text(const char* name) const;
    std::string Required(const char* name) const;
    int Number(const char* name, int missing) const;
    /// The player whose "PlayFabId" is given, or who asks.
    StoredPlayer& Meant() const;
};

/// What the account service does. Each theme has a file of its own under accounts/, with a function for each
/// operation and one line that registers them by name:
///
///     static Json GetTime(AccountRequest& request) {...}
///     static const AccountOperations operations{{"GetTime", GetTime}};
///
/// Only whoever has logged in gets there, but for those with AccountOperations::FOR_EVERYBODY.
class AccountOperations {
public:
    enum Access { FOR_PLAYERS, FOR_EVERYBODY };
    struct Operation {
        const char* name;
        Json (*run)(AccountRequest&);
        Access access = FOR_PLAYERS;
    };

    AccountOperations(std::initializer_list<Operation> operations);
    /// Null when there is none of this name.
    static const Operation* Find(std::string_view name);
};

// What several operations answer with.

template <class T>
Json AsJson(const T& value) {
    return Json::parse(ToJson(value));
}
/// The entries with the keys that a member of the request lists; all of them when it doesn't.
Json Picked(const Json& all, const Json& request, const char* member);
Json StatisticsOf(const StoredPlayer& player);
Json AccountOf(const StoredPlayer& player);
Json ProfileOf(const StoredPlayer& player);
/// Whom a player has to do with, each with a tag that says how.
Json FriendListOf(const StoredPlayer& player, PlayerStore& players);
/// All that a player may know of himself, but only profile and statistics of others.
Json InformationOf(const AccountRequest& request, const StoredPlayer& player);
/// What the game publishes to all clients, by key.
Json TitleData(const AccountRequest& request);

}  // namespace talvenor::backend
