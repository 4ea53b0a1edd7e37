#include "model/net/accounts/PlayFabRecords.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/describe/Json.h"
#include "model/net/accounts/PlayFabJson.h"

namespace talvenor {

using namespace playfab;

Map<Text, Text> playfab::TextsOf(const Json& json, const char* member) {
    Map<Text, Text> texts = kEmpty;
    for (const auto& [key, value] : MemberOf(json, member).items())
        texts[Text(key)] = value.is_string() ? Text(value.get<std::string>()) : TextOf(value, "Value");
    return texts;
}

Map<Text, int> playfab::StatisticsOf(const Json& list, const char* name) {
    Map<Text, int> numbers = kEmpty;
    for (const Json& statistic : list)
        if (const Text key = TextOf(statistic, name); !numbers.Contains(key))
            numbers[key] = NumberOf(statistic, "Value");
    return numbers;
}

namespace {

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
                        .HasOpenId = !MemberOf(account, "OpenIdInfo").empty(),
                        .CustomId = TextOf(MemberOf(account, "CustomIdInfo"), "CustomId")});
}

}  // namespace

PlayerCombinedInfo PlayerCombinedInfo::Read(const Json& answer) {
    const Json& info = MemberOf(answer, "InfoResultPayload");
    PlayerCombinedInfo read{
        .PlayerProfile = ReadProfile(MemberOf(info, "PlayerProfile")),
        .AccountInfo = ReadAccount(MemberOf(info, "AccountInfo")),
        .TitleData = TextsOf(info, "TitleData"),
        .UserData = TextsOf(info, "UserData"),
        .UserReadOnlyData = TextsOf(info, "UserReadOnlyData"),
        .UserVirtualCurrency = kEmpty,
        .PlayerStatistics = StatisticsOf(MemberOf(info, "PlayerStatistics"), "StatisticName")};
    const Json& currencies = MemberOf(info, "UserVirtualCurrency");
    for (const auto& [code, amount] : currencies.items())
        read.UserVirtualCurrency[Text(code)] = NumberOf(currencies, code.c_str());
    for (const Json& json : MemberOf(info, "UserInventory")) {
        auto item = std::make_shared<ItemInstance>();
        if (const std::string error = ReadParsedJson(TypeOf<ItemInstance>::value, item.get(), json);
            error.empty())
            read.UserInventory.push_back(std::move(item));
        else
            LogError("An item of the inventory can't be read: {}", error);
    }
    return read;
}

std::shared_ptr<LoginResult> LoginResult::Read(const Json& answer) {
    return std::make_shared<LoginResult>(LoginResult{
        .PlayFabId = TextOf(answer, "PlayFabId"),
        .SessionTicket = TextOf(answer, "SessionTicket"),
        .EntityId = TextOf(MemberOf(MemberOf(answer, "EntityToken"), "Entity"), "Id"),
        .EntityToken = TextOf(MemberOf(answer, "EntityToken"), "EntityToken"),
        .InfoResultPayload = std::make_shared<PlayerCombinedInfo>(PlayerCombinedInfo::Read(answer)),
        .NewlyCreated = MemberOf(answer, "NewlyCreated") == true});
}

PlayFabError PlayFabError::Read(const Json& answer) {
    PlayFabError error{.Error = NumberOf(answer, "errorCode"),
                       .ErrorMessage = TextOf(answer, "errorMessage"),
                       .ErrorDetails = kEmpty};
    if (!error) error.Error = ServiceUnavailable;
    for (const auto& [key, texts] : MemberOf(answer, "errorDetails").items()) {
        List<Text>& details = error.ErrorDetails[Text(key)] = kEmpty;
        for (const auto& text : texts)
            if (text.is_string()) details.push_back(text.get<std::string>());
    }
    return error;
}

std::string PlayFabError::GenerateErrorReport() const {
    std::string report = std::to_string(Error) + " " + ErrorMessage;
    for (const auto& [key, texts] : ErrorDetails)
        for (const Text& text : texts) report += "\n" + key + ": " + text;
    return report;
}

}  // namespace talvenor
