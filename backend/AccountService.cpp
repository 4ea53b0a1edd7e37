#include "AccountService.h"

#include <map>
#include <nlohmann/json.hpp>

#include "BundleStore.h"
#include "PlayerStore.h"
#include "Secrets.h"
#include "config/ConfigGear.h"
#include "config/ConfigHero.h"
#include "config/ConfigMiscItem.h"
#include "config/GameConfigManager.h"
#include "engine/core/Log.h"
#include "engine/time/Clock.h"

namespace talvenor::backend {
namespace {

using Json = nlohmann::ordered_json;

/// What went wrong, as the client knows it.
struct AccountError {
    int code;
    const char* name;
};
constexpr AccountError kInvalidParams{1000, "InvalidParams"}, kAccountNotFound{1001, "AccountNotFound"},
    kInvalidEmailOrPassword{1142, "InvalidEmailOrPassword"},
    kEmailNotAvailable{1006, "EmailAddressNotAvailable"}, kNameNotAvailable{1058, "NameNotAvailable"},
    kNotAuthenticated{1074, "NotAuthenticated"}, kServiceUnavailable{1123, "ServiceUnavailable"};

std::string TextOf(const Json& request, const char* member) {
    auto at = request.find(member);
    return at != request.end() && at->is_string() ? at->get<std::string>() : std::string();
}
std::string Required(const Json& request, const char* member) {
    std::string text = TextOf(request, member);
    return text.empty() ? throw kInvalidParams : text;
}
int NumberOf(const Json& request, const char* member, int missing) {
    auto at = request.find(member);
    return at != request.end() && at->is_number_integer() ? at->get<int>() : missing;
}

/// A member that may be missing; null then, which has no entries.
const Json& MemberOf(const Json& request, const char* member) {
    static const Json none;
    auto at = request.find(member);
    return at == request.end() ? none : *at;
}

template <class T>
Json AsJson(const T& value) {
    return Json::parse(ToJson(value));
}

/// The entries with these keys; all of them when no keys are given.
Json Picked(const Json& all, const Json& request, const char* member) {
    auto keys = request.find(member);
    if (keys == request.end() || !keys->is_array()) return all;
    Json picked = Json::object();
    for (const Json& key : *keys) {
        const std::string name = key.is_string() ? key.get<std::string>() : "";
        if (all.contains(name)) picked[name] = all[name];
    }
    return picked;
}

Json StatisticsOf(const StoredPlayer& player) {
    Json list = Json::array();
    for (const auto& [name, value] : player.statistics)
        list.push_back({{"StatisticName", name}, {"Value", value}});
    return list;
}
Json AsDocuments(const Map<Text, Text>& texts) {
    Json documents = Json::object();
    for (const auto& [key, text] : texts) documents[key] = {{"Value", text}};
    return documents;
}
Json DocumentsOf(const StoredPlayer& player) { return AsDocuments(player.documents); }
Json AccountOf(const StoredPlayer& player) {
    Json created = AsJson(player.created);
    Json account = {{"PlayFabId", player.id},
                    {"Created", created},
                    {"TitleInfo", {{"DisplayName", player.displayName}, {"Created", created}}}};
    if (!player.password.empty()) account["Username"] = player.displayName;
    return account;
}
Json ProfileOf(const StoredPlayer& player) {
    return {{"PlayerId", player.id},
            {"DisplayName", player.displayName},
            {"Created", AsJson(player.created)},
            {"Statistics", StatisticsOf(player)}};
}

}  // namespace

/// The operations by name. Those for everybody get no player.
struct AccountService::Operations {
    AccountService& service;
    const Json& request;
    StoredPlayer* player;
    PlayerStore& players = service.players_;

    using Operation = Json (Operations::*)();
    static const std::map<std::string_view, Operation>& ForEverybody() {
        static const std::map<std::string_view, Operation> all{
            {"LoginWithCustomID", &Operations::LoginWithCustomID},
            {"LoginWithAndroidDeviceID", &Operations::LoginWithAndroidDeviceID},
            {"LoginWithIOSDeviceID", &Operations::LoginWithIOSDeviceID},
            {"LoginWithEmailAddress", &Operations::LoginWithEmailAddress}};
        return all;
    }
    static const std::map<std::string_view, Operation>& ForPlayers() {
        static const std::map<std::string_view, Operation> all{
            {"AddUsernamePassword", &Operations::AddUsernamePassword},
            {"GetAccountInfo", &Operations::GetAccountInfo},
            {"GetCatalogItems", &Operations::GetCatalogItems},
            {"GetFriendsList", &Operations::GetFriendsList},
            {"GetLeaderboard", &Operations::GetLeaderboard},
            {"GetLeaderboardAroundPlayer", &Operations::GetLeaderboardAroundPlayer},
            {"GetPlayerCombinedInfo", &Operations::GetPlayerCombinedInfo},
            {"GetPlayerProfile", &Operations::GetPlayerProfile},
            {"GetPlayerStatistics", &Operations::GetPlayerStatistics},
            {"GetTime", &Operations::GetTime},
            {"GetTitleData", &Operations::GetTitleData},
            {"GetTitleNews", &Operations::GetTitleNews},
            {"GetUserData", &Operations::GetUserData},
            {"GetUserReadOnlyData", &Operations::GetUserReadOnlyData},
            {"SetProfileLanguage", &Operations::Accept},
            {"UpdateUserData", &Operations::UpdateUserData},
            {"UpdateUserTitleDisplayName", &Operations::UpdateUserTitleDisplayName},
            {"WritePlayerEvent", &Operations::Accept}};
        return all;
    }

    // logins

    Json LoginWithCustomID() { return LoginWith("custom", "CustomId"); }
    Json LoginWithAndroidDeviceID() { return LoginWith("android", "AndroidDeviceId"); }
    Json LoginWithIOSDeviceID() { return LoginWith("ios", "DeviceId"); }
    Json LoginWith(const char* kind, const char* member) {
        std::string secret = Required(request, member);
        player = players.FindByLogin(kind, secret);
        bool isNew = !player;
        if (isNew) {
            if (MemberOf(request, "CreateAccount") != true) throw kAccountNotFound;
            player = &players.Create(kind, secret);
        }
        return LoggedIn(isNew);
    }
    Json LoginWithEmailAddress() {
        player = players.FindByLogin("email", Required(request, "Email"));
        if (!player || !IsPassword(Required(request, "Password"), player->password))
            throw kInvalidEmailOrPassword;
        return LoggedIn(false);
    }
    Json LoggedIn(bool isNew) {
        std::string ticket = player->id + "-" + RandomDigits(24);
        players.Change(*player, [&] { player->ticket = Fingerprint(ticket); });
        return {{"PlayFabId", player->id},
                {"SessionTicket", ticket},
                {"NewlyCreated", isNew},
                {"EntityToken", {{"Entity", {{"Id", player->entityId}, {"Type", "title_player_account"}}}}},
                {"InfoResultPayload", Information()}};
    }
    Json AddUsernamePassword() {
        std::string email = Required(request, "Email"), password = Required(request, "Password");
        if (players.FindByLogin("email", email)) throw kEmailNotAvailable;
        players.Change(*player, [&] { player->password = HashPassword(password); });
        players.AddLogin(*player, "email", email);
        return {{"Username", TextOf(request, "Username")}};
    }

    // the player's own data

    Json Information() {
        Json items = Json::array();
        for (const auto& [id, item] : player->items) items.push_back(AsJson(item));
        return {
            {"AccountInfo", AccountOf(*player)},
            {"PlayerProfile", ProfileOf(*player)},
            {"PlayerStatistics", StatisticsOf(*player)},
            {"TitleData", Picked(TitleData(), MemberOf(request, "InfoRequestParameters"), "TitleDataKeys")},
            {"UserData", DocumentsOf(*player)},
            {"UserInventory", items},
            {"UserReadOnlyData", AsDocuments(ReadOnlyDocuments(*player))},
            {"UserVirtualCurrency", AsJson(player->currencies)}};
    }
    Json GetPlayerCombinedInfo() { return {{"PlayFabId", player->id}, {"InfoResultPayload", Information()}}; }
    Json GetUserData() {
        // What players write is theirs alone.
        std::string id = TextOf(request, "PlayFabId");
        bool isOwn = id.empty() || id == player->id;
        return {{"Data", isOwn ? Picked(DocumentsOf(*player), request, "Keys") : Json::object()}};
    }
    Json GetUserReadOnlyData() {
        return {{"Data", Picked(AsDocuments(ReadOnlyDocuments(*player)), request, "Keys")}};
    }
    Json UpdateUserData() {
        players.Change(*player, [&] {
            for (const auto& [key, value] : MemberOf(request, "Data").items()) {
                if (value.is_string())
                    player->documents[Text(key)] = value.get<std::string>();
                else
                    player->documents.Remove(key);
            }
            for (const auto& key : MemberOf(request, "KeysToRemove"))
                player->documents.Remove(key.get<std::string>());
        });
        return {{"DataVersion", 1}};
    }
    Json UpdateUserTitleDisplayName() {
        std::string name = Required(request, "DisplayName");
        if (name == player->displayName) throw kNameNotAvailable;
        players.Change(*player, [&] { player->displayName = name; });
        return {{"DisplayName", name}};
    }
    Json GetPlayerStatistics() { return {{"Statistics", StatisticsOf(*player)}}; }

    // others

    StoredPlayer& Meant() {
        std::string id = TextOf(request, "PlayFabId");
        StoredPlayer* found = id.empty() ? player : players.Find(id);
        return found ? *found : throw kAccountNotFound;
    }
    Json GetAccountInfo() { return {{"AccountInfo", AccountOf(Meant())}}; }
    Json GetPlayerProfile() { return {{"PlayerProfile", ProfileOf(Meant())}}; }
    Json GetFriendsList() { return {{"Friends", Json::array()}}; }
    Json GetLeaderboard() { return Board(NumberOf(request, "StartPosition", 0)); }
    Json GetLeaderboardAroundPlayer() {
        auto ranking = players.Ranking(TextOf(request, "StatisticName"));
        auto place = std::ranges::find(ranking, &Meant()) - ranking.begin();
        return Board(static_cast<int>(place) - NumberOf(request, "MaxResultsCount", 10) / 2);
    }
    Json Board(int first) {
        std::string statistic = Required(request, "StatisticName");
        auto ranking = players.Ranking(statistic);
        Json rows = Json::array();
        const int count = static_cast<int>(ranking.size());
        first = std::clamp(first, 0, count);
        const int end = std::min(first + std::clamp(NumberOf(request, "MaxResultsCount", 10), 1, 100), count);
        for (int i = first; i < end; ++i)
            rows.push_back({{"PlayFabId", ranking[i]->id},
                            {"DisplayName", ranking[i]->displayName},
                            {"Position", i},
                            {"StatValue", ranking[i]->Statistic(statistic)},
                            {"Profile", ProfileOf(*ranking[i])}});
        return {{"Leaderboard", rows}};
    }

    // what the game publishes

    Json TitleData() const {
        Json servers = {
            {"suggest", 1},
            {"Servers",
             {{"1", Json::array({{{"version", service.buildVersion_},
                                  {"name", "Home"},
                                  {"ip", "127.0.0.1"},
                                  {"port", service.gameServerPort_},
                                  {"tcp", false}}})}}},
            {"Chat", {{"home", {{"ips", Json::array({"127.0.0.1"})}, {"port", service.chatServerPort_}}}}}};
        return {{"RELEASE_SERVERS_DEV", servers.dump()}, {"RELEASE_SERVERS_REAL_V2", servers.dump()}};
    }
    Json GetTitleData() { return {{"Data", Picked(TitleData(), request, "Keys")}}; }
    Json GetTitleNews() { return {{"News", Json::array()}}; }
    Json GetTime() { return {{"Time", AsJson(Clock::UtcNow())}}; }
    Json GetCatalogItems() {
        Json items = Json::array();
        auto add = [&](std::string_view id, std::string_view itemClass, std::string_view name, bool stacks) {
            items.push_back(
                {{"ItemId", id}, {"ItemClass", itemClass}, {"DisplayName", name}, {"IsStackable", stacks}});
        };
        for (const auto* hero : GameConfigManager::configHero->Records())
            add(hero->catalogId, "Hero", hero->name, false);
        for (const auto* gear : GameConfigManager::configGear->Records()) {
            add(gear->unstackCatalogId, "Gear", gear->displayName, false);
            add(gear->stackCatalogId, "Gear", gear->displayName, true);
        }
        for (const auto* item : GameConfigManager::ConfigMiscItem->Records())
            add(item->catalogId, item->itemClazz, item->name, true);
        return {{"Catalog", items}};
    }
    Json Accept() { return Json::object(); }
};

AccountService::AccountService(PlayerStore& players, int gameServerPort, int chatServerPort,
                               std::string buildVersion)
    : players_(players),
      gameServerPort_(gameServerPort),
      chatServerPort_(chatServerPort),
      buildVersion_(std::move(buildVersion)),
      http_([this](const HttpServer::Request& request) { return Answer(request); }) {}

HttpServer::Answer AccountService::Answer(const HttpServer::Request& http) {
    if (http.path.starts_with(BundleStore::kPath)) return BundleStore::Answer(http.path);
    std::string name = http.path.substr(http.path.rfind('/') + 1);
    auto refuse = [](int status, const AccountError& why) {
        Json answer = {
            {"code", status}, {"error", why.name}, {"errorCode", why.code}, {"errorMessage", why.name}};
        return HttpServer::Answer{status, answer.dump()};
    };
    try {
        Json request = http.body.empty() ? Json::object() : Json::parse(http.body);
        if (!request.is_object()) throw kInvalidParams;
        Operations operations{*this, request, nullptr};
        const auto* table = &Operations::ForEverybody();
        if (!table->contains(name)) {
            table = &Operations::ForPlayers();
            if (!table->contains(name)) {
                LogWarning("The account service knows no {}", name);
                return refuse(404, kInvalidParams);
            }
            operations.player = players_.FindByTicket(http.ticket);
            if (!operations.player) return refuse(401, kNotAuthenticated);
        }
        Json answer = {{"code", 200}, {"status", "OK"}, {"data", (operations.*table->at(name))()}};
        // Names come from clients, and a broken letter must not cost anybody the login.
        return {200, answer.dump(-1, ' ', false, Json::error_handler_t::replace)};
    } catch (const AccountError& why) {
        return refuse(400, why);
    } catch (const Json::exception&) {
        return refuse(400, kInvalidParams);
    } catch (const std::exception& error) {
        LogError("{} failed: {}", name, error.what());
        return refuse(500, kServiceUnavailable);
    }
}

}  // namespace talvenor::backend
