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

/// Thrown by an operation: the error code and name that the client gets.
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

/// Thrown by an operation that needs slow work, before it has changed anything that is saved. Another thread
/// does the work, then the operation starts again with its result.
struct SlowWork {
    std::function<std::string()> run;
};

/// A request to the account service.
struct AccountRequest {
    const Json& json;
    StoredPlayer* player;  // the caller; null in a login until his account is found
    PlayerStore& players;
    const OwnServers& servers;
    const std::string& address;  // the sender's IP address
    const std::optional<std::string>& resultOfWork;

    /// Returns a member of the request. If it is missing, returns a JSON null.
    const Json& Member(const char* name) const;
    std::string Text(const char* name) const;
    std::string Required(const char* name) const;
    int Number(const char* name, int missing) const;
    /// Returns the player that "PlayFabId" names, or the caller if it names none. Throws if no player is
    /// found.
    StoredPlayer& TargetPlayer() const;
};

/// The operations of the account service. Each topic has a file of its own under accounts/, which registers
/// its functions by name:
///
///     static Json GetTime(AccountRequest& request) {...}
///     static const AccountOperations operations{{"GetTime", GetTime}};
///
/// Callers must have logged in, except for operations with AccountOperations::FOR_EVERYBODY.
class AccountOperations {
public:
    enum Access { FOR_PLAYERS, FOR_EVERYBODY };
    struct Operation {
        const char* name;
        Json (*run)(AccountRequest&);
        Access access = FOR_PLAYERS;
    };

    AccountOperations(std::initializer_list<Operation> operations);
    /// Returns null if no operation has this name.
    static const Operation* Find(std::string_view name);
};

// Parts of answers.

template <class T>
Json AsJson(const T& value) {
    return Json::parse(ToJson(value));
}
/// Returns the entries of `all` whose keys are listed in `member` of the request, or all entries if there is
/// no such list.
Json RequestedMembers(const Json& all, const Json& request, const char* member);
Json StatisticsOf(const StoredPlayer& player);
Json AccountOf(const StoredPlayer& player);
Json ProfileOf(const StoredPlayer& player);
/// Returns the players to whom this player has a relation, each with his FriendStatus as a tag.
Json FriendListOf(const StoredPlayer& player, PlayerStore& players);
/// Returns what the request asks to know about a player: anything if he is the caller, otherwise only his
/// profile and statistics.
Json InformationOf(const AccountRequest& request, const StoredPlayer& player);
/// Returns data about the servers and the schedule of events, by the keys under which clients read them.
Json TitleData(const AccountRequest& request);

}  // namespace talvenor::backend
