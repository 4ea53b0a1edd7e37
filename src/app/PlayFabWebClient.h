#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>

#include "app/PlayFabClient.h"

namespace talvenor {

struct CreateParams;

/// Talks to the account service over HTTP.
class PlayFabWebClient : public PlayFabClient {
public:
    explicit PlayFabWebClient(std::string url) : url_(std::move(url)) {}

    void StartLogin() override;
    bool IsLoggedIn() const override { return !ticket_.empty(); }
    void ForgetCredentials() override { ticket_.clear(); }
    void GetPlayerCombinedInfo(const Text& playFabId,
                               std::function<void(Result<PlayerCombinedInfo>)> done) override;
    void GetTitleData(const List<Text>& keys, std::function<void(const Map<Text, Text>&)> done) override;
    void GetPlayerPublicData(const Text& playFabId, const List<Text>& keys,
                             std::function<void(const Map<Text, Text>&)> done) override;
    void UpdateUserData(const Map<Text, Text>& documents) override;
    void GetCatalogItems(std::function<void(const List<CatalogItem>&)> done) override;
    void GetTitleNews(std::function<void(const List<PlayerNews>&)> done) override;

private:
    using Json = nlohmann::ordered_json;

    /// Calls back with what the operation gives, or with an error other than 0.
    void Ask(std::string operation, const Json& request,
             std::function<void(const Json& data, const PlayFabError& error)> done);
    void OnLoggedIn(const Json& data, const Text& customId, std::shared_ptr<CreateParams> createParams);
    void SaveDocuments();

    std::string url_, ticket_;
    Text player_;
    Map<Text, Text> unsaved_;  // documents that wait for the save under way
    std::shared_ptr<bool> saving_;
    int logins_ = 0;  // asked for so far
};

}  // namespace talvenor
