#pragma once

#include <functional>
#include <string>

#include "engine/values/List.h"
#include "model/net/accounts/PlayFabJson.h"

namespace talvenor {

/// Sends events of the player to the log of the account service. Before the login nothing is sent.
struct PFLogEvent {
    /// Sends an event with its data as a JSON object. Calls `written` if the service has accepted it.
    static void Write(const std::string& event, const playfab::Json& body,
                      std::function<void()> written = {});

    static void TutorialComplete(const Text& stepId, const Text& tutorialId, const Text& description) {
        Write("tutorial_complete",
              {{"step_id", stepId}, {"tutorial_id", tutorialId}, {"description", description}});
    }
    /// Logs lines about a connection error, each under its number.
    static void TraceConnectionError(const List<Text>& lines);
    static void Debug(const std::string& event, const Text& log) { Write(event, {{"data", log}}); }
};

}  // namespace talvenor
