#include "data/PFLogEvent.h"

#include "model/net/accounts/PlayFabJson.h"
#include "net/accounts/PlayFabClient.h"

namespace talvenor {

void PFLogEvent::Write(const std::string& event, const Map<Text, Text>& body) {
    if (!PlayFabClient::IsLoggedIn()) return;
    playfab::Json json = playfab::Json::object();
    for (const auto& [name, value] : body) json[name] = value;
    PlayFabClient::Ask("WritePlayerEvent", {{"EventName", event}, {"Body", json}});
}

void PFLogEvent::TraceConnectionError(const List<Text>& lines) {
    Map<Text, Text> body = kEmpty;
    for (int i = 0; i < lines.Count(); ++i) body[std::to_string(i)] = lines[i];
    Write("trace_ios_connection_error", body);
}

}  // namespace talvenor
