#include "net/accounts/PlayFabWebClient.h"

#include <nlohmann/json.hpp>

#include "engine/core/Log.h"
#include "engine/io/Http.h"

namespace talvenor {

void PlayFabWebClient::Send(const Text& ticket, const std::string& operation, const Json& request,
                            Answer answer) {
    const bool isOfEntity = operation.find('/') != operation.npos;
    HttpRequest http{
        .url = url_ + (isOfEntity ? "/" : "/Client/") + operation,
        .method = HttpRequest::Method::Post,
        .body = request.empty() ? "{}" : request.dump(-1, ' ', false, Json::error_handler_t::replace),
        .headers = {"Content-Type: application/json",
                    (isOfEntity ? "X-EntityToken: " : "X-Authorization: ") + ticket}};
    Http::Send(std::move(http), [operation, answer = std::move(answer)](const HttpResponse& response) {
        const Json read = Json::parse(response.body, nullptr, false);
        if (response.IsSuccess() && read.is_object() && read.contains("data"))
            return answer(read["data"], PlayFabError());
        const PlayFabError error = PlayFabError::Read(read);
        LogError("{} Failed: {} {}", operation, error.GenerateErrorReport(), response.error);
        answer(Json::object(), error);
    });
}

}  // namespace talvenor
