#pragma once

namespace talvenor {

/// The player's progress in the tutorial, as the account service stores it.
struct TutorialNetworkData {
    int stepCompleted = 0;  // the highest step that was completed and saved
    int firstLose = 0;      // written by older versions; kept as it is
};

/// How far the player has come in the tutorial. The ids of steps rise from one tutorial to the next, so one
/// number is enough.
class TutorialPlayerData {
public:
    static TutorialNetworkData& NetData();
    static void Set(const TutorialNetworkData& data) { NetData() = data; }
    static void Clear() { NetData() = {}; }

    /// Returns the highest step that was completed and saved, or 0 before the login.
    static int GetStepId();
    /// Saves the progress. A main step is ignored if a later one was saved already.
    static void SaveStep(int stepId, bool isMainStep);
};

}  // namespace talvenor
