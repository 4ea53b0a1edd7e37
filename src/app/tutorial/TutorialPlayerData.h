#pragma once

namespace talvenor {

/// What the account service keeps of the tutorial.
struct TutorialNetworkData {
    int stepCompleted = 0;  // the highest step that was completed and saved
    int firstLose = 0;      // of older versions; kept as it is
};

/// How far the player has come in the tutorial. Step ids rise over all tutorials, so one number says it.
class TutorialPlayerData {
public:
    static TutorialNetworkData& NetData();
    static void Set(const TutorialNetworkData& data) { NetData() = data; }
    static void Clear() { NetData() = {}; }

    /// 0 before the login.
    static int GetStepId();
    /// Saves the progress. A main step is ignored if a later one was saved already.
    static void SaveStep(int stepId, bool isMainStep);
};

}  // namespace talvenor
