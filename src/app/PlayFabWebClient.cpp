#include "app/PlayFabWebClient.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "app/PlayFabAuthService.h"
#include "data/PFCatalog.h"
#include "engine/core/Log.h"
#include "engine/describe/Json.h"
#include "engine/io/Http.h"
#include "social/mail/PrivateMail.h"

namespace talvenor {
namespace {

using Json = nlohmann::ordered_json;

Text TextOf(const Json& json, const char* member) {
    auto at = json.find(member);
    return at != json.end() && at->is_string() ? Text(at->get<std::string>()) : Text();
}

/// A member that may be missing; null then, which has no entries.
const Json& MemberOf(const Json& json, const char* member) {
    static const Json none;
    auto at = json.find(member);
    return at == json.end() ? none : *at;
}

int NumberOf(const Json& json, const char* member) {
    const Json& number = MemberOf(json, member);
    return number.is_number_integer() ? number.get<int>() : 0;
}

/// {"key": "text"} or {"key": {"Value": "text"}}
Map<Text, Text> Texts(const Json& json, const char* member) {
    Map<Text, Text> texts = kEmpty;
    for (const auto& [key, value] : MemberOf(json, member).items())
        texts[Text(key)] = value.is_string() ? Text(value.get<std::string>()) : TextOf(value, "Value");
    return texts;
}

DateTime DateOf(const Json& json, const char* member) {
    return DateTime::FromText(TextOf(json, member)).value_or(DateTime());
}

std::shared_ptr<PlayerProfileModel> ReadProfile(const Json& profile) {
    if (!profile.is_object()) return nullptr;
    auto read = std::make_shared<PlayerProfileModel>();
    read->DisplayName = TextOf(profile, "DisplayName");
    read->Created = DateOf(profile, "Created");
    read->TotalValueToDateInUSD =
        static_cast<uint32_t>(std::max(NumberOf(profile, "TotalValueToDateInUSD"), 0));
    for (const Json& account : MemberOf(profile, "LinkedAccounts"))
        if (const auto platform = ParseEnum<LoginIdentityProvider>(TextOf(account, "Platform")))
            read->LinkedAccounts.push_back(*platform);
    return read;
}
std::shared_ptr<UserAccountInfo> ReadAccount(const Json& account) {
    if (!account.is_object()) return nullptr;
    return std::make_shared<UserAccountInfo>(
        UserAccountInfo{.PlayFabId = TextOf(account, "PlayFabId"),
                        .Created = DateOf(account, "Created"),
                        .Username = TextOf(account, "Username"),
                        .FacebookId = TextOf(MemberOf(account, "FacebookInfo"), "FacebookId"),
                        .GoogleId = TextOf(MemberOf(account, "GoogleInfo"), "GoogleId"),
                        .HasOpenId = !MemberOf(account, "OpenIdInfo").empty()});
}

PlayerCombinedInfo ReadInfo(const Json& data) {
    const Json& info = MemberOf(data, "InfoResultPayload");
    PlayerCombinedInfo read{.PlayerProfile = ReadProfile(MemberOf(info, "PlayerProfile")),
                            .AccountInfo = ReadAccount(MemberOf(info, "AccountInfo")),
                            .TitleData = Texts(info, "TitleData"),
                            .UserData = Texts(info, "UserData"),
                            .UserReadOnlyData = Texts(info, "UserReadOnlyData"),
                            .UserVirtualCurrency = kEmpty,
                            .PlayerStatistics = kEmpty};
    const Json& currencies = MemberOf(info, "UserVirtualCurrency");
    for (const auto& [code, amount] : currencies.items())
        read.UserVirtualCurrency[Text(code)] = NumberOf(currencies, code.c_str());
    for (const auto& statistic : MemberOf(info, "PlayerStatistics"))
        read.PlayerStatistics[TextOf(statistic, "StatisticName")] = NumberOf(statistic, "Value");
    for (const auto& json : MemberOf(info, "UserInventory")) {
        auto item = FromJson<ItemInstance>(json.dump());
        if (item)
            read.UserInventory.push_back(std::make_shared<ItemInstance>(std::move(*item)));
        else
            LogError("An item of the inventory: {}", item.Error());
    }
    return read;
}

}  // namespace

void PlayFabWebClient::StartLogin() {
    const ClusterAccount& cluster = PlayFabAuthService::Instance().Cluster();
    auto account = cluster.Find(&NodeAccount::playFabId, cluster.startUpPlayFabId);
    std::shared_ptr<CreateParams> create;
    Text customId;
    if (!account || account->customId.empty()) {
        customId = PlayFabAuthService::NewCustomId();
        create = std::make_shared<CreateParams>(CreateParams{.isCreateMaster = true});
    } else {
        customId = account->customId;
        // Chosen on another game server, but not created yet.
        if (account->playFabId == customId) create = std::make_shared<CreateParams>();
    }
    // Only the newest login counts: its ticket has made all earlier ones void.
    Ask("LoginWithCustomID", {{"CustomId", customId}, {"CreateAccount", true}},
        [this, customId, create, login = ++logins_](const Json& data, const PlayFabError& error) {
            if (login != logins_) return;
            if (error.Error)
                PlayFabAuthService::Instance().OnLoginFail(error);
            else
                OnLoggedIn(data, customId, create);
        });
}

void PlayFabWebClient::OnLoggedIn(const Json& data, const Text& customId,
                                  std::shared_ptr<CreateParams> create) {
    auto& service = PlayFabAuthService::Instance();
    ClusterAccount& cluster = service.Cluster();
    auto result = std::make_shared<LoginResult>();
    result->PlayFabId = TextOf(data, "PlayFabId");
    result->SessionTicket = TextOf(data, "SessionTicket");
    result->EntityId = TextOf(MemberOf(MemberOf(data, "EntityToken"), "Entity"), "Id");
    result->InfoResultPayload = std::make_shared<PlayerCombinedInfo>(ReadInfo(data));
    ticket_ = result->SessionTicket;
    if (std::exchange(player_, result->PlayFabId) != result->PlayFabId) unsaved_.clear();

    bool isNew = MemberOf(data, "NewlyCreated") == true;
    // The service has forgotten the account and just made an empty one in its place: the next login begins
    // anew.
    if (isNew && !create) return service.OnLoginFail(PlayFabError{.Error = PlayFabError::AccountNotFound});

    auto account = isNew ? cluster.Find(&NodeAccount::customId, customId)
                         : cluster.Find(&NodeAccount::playFabId, result->PlayFabId);
    if (!account) cluster.accounts.push_back(account = std::make_shared<NodeAccount>());
    account->playFabId = result->PlayFabId;
    account->customId = customId;
    int server = result->InfoResultPayload->PlayerStatistics.Get("server");
    if (server > 0) account->serverID = server;
    if (isNew && create->isCreateMaster) {
        cluster.MasterId = result->PlayFabId;
        cluster.isMaster = true;
    }
    if (isNew || server < 1) {
        if (!create) create = std::make_shared<CreateParams>();
        bool isMaster = cluster.MasterId.empty() || cluster.MasterId == result->PlayFabId;
        (isMaster ? create->needRegisterMasterAccount : create->needRegisterNodeAccount) = true;
    }
    cluster.startUpPlayFabId = result->PlayFabId;
    service.SetMasterId(Text(cluster.MasterId));  // which saves them all
    service.OnLoginSuccess(result, create, account);
    SaveDocuments();
}

void PlayFabWebClient::Ask(std::string operation, const Json& request,
                           std::function<void(const Json&, const PlayFabError&)> done) {
    HttpRequest http{.url = url_ + "/Client/" + operation,
                     .method = HttpRequest::Method::Post,
                     .body = request.dump(),
                     .headers = {"Content-Type: application/json", "X-Authorization: " + ticket_}};
    Http::Send(std::move(http), [operation, done = std::move(done)](const HttpResponse& response) {
        Json answer = Json::parse(response.body, nullptr, false);
        PlayFabError error;
        if (!response.IsSuccess() || !answer.is_object() || !answer.contains("data")) {
            error.Error = NumberOf(answer, "errorCode");
            if (!error.Error) error.Error = PlayFabError::ServiceUnavailable;
            for (const auto& [key, texts] : MemberOf(answer, "errorDetails").items()) {
                List<Text>& details = error.ErrorDetails[Text(key)] = kEmpty;
                for (const auto& text : texts)
                    if (text.is_string()) details.push_back(text.get<std::string>());
            }
            LogError("{} failed: {} {}", operation, error.Error, response.error);
        }
        done(error.Error ? Json::object() : answer["data"], error);
    });
}

void PlayFabWebClient::GetPlayerCombinedInfo(const Text& playFabId,
                                             std::function<void(Result<PlayerCombinedInfo>)> done) {
    Ask("GetPlayerCombinedInfo", {{"PlayFabId", playFabId}},
        [done = std::move(done)](const Json& data, const PlayFabError& error) {
            if (error.Error)
                done(Result<PlayerCombinedInfo>::Failure(std::to_string(error.Error)));
            else
                done(ReadInfo(data));
        });
}

void PlayFabWebClient::GetTitleData(const List<Text>& keys,
                                    std::function<void(const Map<Text, Text>&)> done) {
    Ask("GetTitleData", {{"Keys", Json(keys)}},
        [done = std::move(done)](const Json& data, const PlayFabError& error) {
            done(error.Error ? Map<Text, Text>() : Texts(data, "Data"));
        });
}

void PlayFabWebClient::GetPlayerPublicData(const Text& playFabId, const List<Text>& keys,
                                           std::function<void(const Map<Text, Text>&)> done) {
    Ask("GetUserData", {{"PlayFabId", playFabId}, {"Keys", Json(keys)}},
        [done = std::move(done)](const Json& data, const PlayFabError& error) {
            if (!error.Error) done(Texts(data, "Data"));
        });
}

void PlayFabWebClient::UpdateUserData(const Map<Text, Text>& documents) {
    for (const auto& [key, text] : documents) unsaved_[key] = text;
    SaveDocuments();
}

/// Each request has a connection of its own and may overtake others. So there is one at a time: the newest
/// text has to arrive last.
void PlayFabWebClient::SaveDocuments() {
    if (saving_ || unsaved_.empty() || !IsLoggedIn()) return;
    Json data = Json::object();
    for (const auto& [key, text] : std::exchange(unsaved_, kEmpty)) data[key] = text;
    saving_ = std::make_shared<bool>();
    Ask("UpdateUserData", {{"Data", data}},
        [this, alive = std::weak_ptr(saving_)](const Json&, const PlayFabError&) {
            if (alive.expired()) return;
            saving_ = nullptr;
            SaveDocuments();
        });
}

void PlayFabWebClient::GetCatalogItems(std::function<void(const List<CatalogItem>&)> done) {
    Ask("GetCatalogItems", Json::object(), [done = std::move(done)](const Json& data, const PlayFabError&) {
        List<CatalogItem> items = kEmpty;
        for (const auto& json : MemberOf(data, "Catalog"))
            if (auto item = FromJson<CatalogItem>(json.dump())) items.push_back(std::move(*item));
        if (!items.empty()) done(items);
    });
}

void PlayFabWebClient::GetTitleNews(std::function<void(const List<PlayerNews>&)> done) {
    Ask("GetTitleNews", Json::object(),
        [done = std::move(done)](const Json& data, const PlayFabError& error) {
            List<PlayerNews> all = kEmpty;
            for (const auto& json : MemberOf(data, "News")) {
                PlayerNews news{.id = TextOf(json, "NewsId"),
                                .body = TextOf(json, "Body"),
                                .title = TextOf(json, "Title")};
                news.timeStamp = DateTime::FromText(TextOf(json, "Timestamp")).value_or(DateTime());
                all.push_back(std::move(news));
            }
            if (!error.Error) done(all);
        });
}

}  // namespace talvenor
