#pragma once

#include "net/accounts/PlayFabClient.h"

namespace talvenor {

/// Talks to the account service over HTTP.
class PlayFabWebClient : public PlayFabClient {
public:
    explicit PlayFabWebClient(std::string url) : url_(std::move(url)) {}
    /// Sends all further requests to another address, because the service has moved.
    void MoveTo(std::string url) { url_ = std::move(url); }

    void Send(const Text& ticket, const std::string& operation, const Json& request, Answer answer) override;
    bool IsServiceUrl(std::string_view url) const override { return url.starts_with(url_ + "/"); }

private:
    std::string url_;
};

}  // namespace talvenor
