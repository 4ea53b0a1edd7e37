#pragma once

#include <string>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Sends events of the player to the log of the account service. No code waits for the result. Before the
/// login nothing is sent.
struct PFLogEvent {
    static void Write(const std::string& event, const Map<Text, Text>& body);

    static void TutorialComplete(const Text& stepId, const Text& tutorialId, const Text& description) {
        Write("tutorial_complete",
              {{"step_id", stepId}, {"tutorial_id", tutorialId}, {"description", description}});
    }
    /// Logs lines about a connection error, each under its number.
    static void TraceConnectionError(const List<Text>& lines);
    static void Debug(const std::string& event, const Text& log) { Write(event, {{"data", log}}); }
};

}  // namespace talvenor
