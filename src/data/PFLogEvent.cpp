#include "data/PFLogEvent.h"

#include "net/accounts/PlayFabClient.h"

namespace talvenor {

void PFLogEvent::Write(const std::string& event, const playfab::Json& body, std::function<void()> written) {
    if (!PlayFabClient::IsLoggedIn()) return;
    PlayFabClient::Ask("WritePlayerEvent", {{"EventName", event}, {"Body", body}},
                       [written = std::move(written)](const auto&, const PlayFabError& error) {
                           if (!error && written) written();
                       });
}

void PFLogEvent::TraceConnectionError(const List<Text>& lines) {
    playfab::Json body = playfab::Json::object();
    for (int i = 0; i < lines.Count(); ++i) body[std::to_string(i)] = lines[i];
    Write("trace_ios_connection_error", body);
}

}  // namespace talvenor
