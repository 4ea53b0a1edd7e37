#include "AccountOperations.h"
#include "ComputerPlayers.h"
#include "MessageLimits.h"
#include "PlayerStore.h"
#include "foundation/QEVGameConst.h"
#include "model/data/PFStatistic.h"
#include "model/net/messages/AccountMessages.h"

namespace talvenor::backend {

static Json AsDocuments(const Map<Text, Text>& texts) {
    Json documents = Json::object();
    for (const auto& [key, text] : texts) documents[key] = {{"Value", text}};
    return documents;
}

/// Returns a player's statistics. Those with a leaderboard have a different name on each game server.
Json StatisticsOf(const StoredPlayer& player) {
    const int server = player.Statistic("server");
    Json list = Json::array();
    for (const auto& [name, value] : player.statistics)
        if (name != "status")
            list.push_back(
                {{"StatisticName", PFStatistic::IsStatisticLeaderboard(name)
                                       ? PFStatistic::GetKeyStatisticLeaderboardByServer(name, server)
                                       : std::string(name)},
                 {"Value", value}});
    if (server)  // a new account has none before it has been to a game server
        list.push_back({{"StatisticName", "status"}, {"Value", ComputerPlayers::StatusOf(player)}});
    return list;
}

Json AccountOf(const StoredPlayer& player) {
    const Json created = AsJson(player.created);
    Json account = {{"PlayFabId", player.id},
                    {"Created", created},
                    {"TitleInfo", {{"DisplayName", player.displayName}, {"Created", created}}}};
    if (!player.password.empty())
        account["Username"] = player.displayName.empty() ? player.id : player.displayName;
    return account;
}

Json ProfileOf(const StoredPlayer& player) {
    Json linked = Json::array();
    for (const Text& company : player.linked) linked.push_back({{"Platform", company}});
    Json statistics = Json::array();
    for (const Json& statistic : StatisticsOf(player))
        statistics.push_back({{"Name", statistic["StatisticName"]}, {"Value", statistic["Value"]}});
    return {{"PlayerId", player.id},
            {"DisplayName", player.displayName},
            {"Created", AsJson(player.created)},
            {"LinkedAccounts", linked},
            {"Statistics", statistics}};
}

/// Returns the parts of `information` that the request asks for.
static Json RequestedParts(const AccountRequest& request, const Json& information) {
    const Json& wanted = request.Member("InfoRequestParameters");
    Json told = Json::object();
    for (const auto& [part, value] : information.items()) {
        const std::string asked = (part == "AccountInfo" ? "GetUser" : "Get") + part;
        if (wanted.is_object() && wanted.value(asked, false)) told[part] = value;
    }
    return told;
}

Json InformationOf(const AccountRequest& request, const StoredPlayer& player) {
    Json information = {{"PlayerProfile", ProfileOf(player)}, {"PlayerStatistics", StatisticsOf(player)}};
    if (&player != request.player) return RequestedParts(request, information);
    Json items = Json::array();
    for (const auto& [id, item] : player.items) items.push_back(AsJson(item));
    information["AccountInfo"] = AccountOf(player);
    information["TitleData"] =
        RequestedMembers(TitleData(request), request.Member("InfoRequestParameters"), "TitleDataKeys");
    information["UserData"] = AsDocuments(player.documents);
    information["UserInventory"] = items;
    information["UserReadOnlyData"] = AsDocuments(ReadOnlyDocuments(player));
    information["UserVirtualCurrency"] = AsJson(player.currencies);
    return RequestedParts(request, information);
}

namespace {

Json GetPlayerCombinedInfo(AccountRequest& request) {
    const StoredPlayer& player = request.TargetPlayer();
    return {{"PlayFabId", player.id}, {"InfoResultPayload", InformationOf(request, player)}};
}
Json GetUserData(AccountRequest& request) {
    // Players can't read each other's documents.
    const bool isOwn = &request.TargetPlayer() == request.player;
    return {{"Data", isOwn ? RequestedMembers(AsDocuments(request.player->documents), request.json, "Keys")
                           : Json::object()}};
}
Json GetUserReadOnlyData(AccountRequest& request) {
    return {
        {"Data", RequestedMembers(AsDocuments(ReadOnlyDocuments(*request.player)), request.json, "Keys")}};
}
size_t BytesOf(const Map<Text, Text>& documents) {
    constexpr size_t kEach = 1000;  // bytes, added for each document to limit their number, too
    size_t room = 0;
    for (const auto& [key, text] : documents) room += kEach + key.size() + text.size();
    return room;
}
Json UpdateUserData(AccountRequest& request) {
    StoredPlayer& player = *request.player;
    const size_t before = BytesOf(player.documents);
    request.players.Change(player, [&] {
        for (const auto& [key, value] : request.Member("Data").items()) {
            if (value.is_string())
                player.documents[Text(key)] = value.get<std::string>();
            else
                player.documents.Remove(key);
        }
        for (const auto& key : request.Member("KeysToRemove"))
            player.documents.Remove(key.get<std::string>());
        if (BytesOf(player.documents) > std::max(before, kMaxDocumentBytes)) throw kInvalidParams;
    });
    return {{"DataVersion", 1}};
}
/// Sets a player's first name, which clients may make up from "New Player" and some letters. Later changes
/// have a price, so the game server makes them.
Json UpdateUserTitleDisplayName(AccountRequest& request) {
    constexpr std::string_view kMadeUp = QEVGameConst::PREFIX_DEFAULT_NICK_NAME;
    const std::string name = request.Required("DisplayName");
    const ChangeNameRequest chosen{.newNickName =
                                       name.substr(name.starts_with(kMadeUp) ? kMadeUp.size() : 0)};
    if (!request.player->displayName.empty() || !chosen.IsValid() || request.players.FindByName(name))
        throw kNameNotAvailable;
    request.players.Change(*request.player, [&] { request.player->displayName = name; });
    return {{"DisplayName", name}};
}
Json GetPlayerStatistics(AccountRequest& request) {
    const Json& names = request.Member("StatisticNames");
    Json found = Json::array();
    for (const Json& statistic : StatisticsOf(*request.player))
        if (!names.is_array() || std::ranges::count(names, statistic["StatisticName"]))
            found.push_back(statistic);
    return {{"Statistics", found}};
}
Json Accept(AccountRequest&) { return Json::object(); }

const AccountOperations operations{{"GetPlayerCombinedInfo", GetPlayerCombinedInfo},
                                   {"GetUserData", GetUserData},
                                   {"GetUserReadOnlyData", GetUserReadOnlyData},
                                   {"UpdateUserData", UpdateUserData},
                                   {"UpdateUserTitleDisplayName", UpdateUserTitleDisplayName},
                                   {"GetPlayerStatistics", GetPlayerStatistics},
                                   {"AddOrUpdateContactEmail", Accept},
                                   {"SetProfileLanguage", Accept},
                                   {"WritePlayerEvent", Accept}};

}  // namespace
}  // namespace talvenor::backend
