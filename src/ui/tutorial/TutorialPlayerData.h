#pragma once

namespace talvenor {

/// How far the player has come with the tutorial, as the account service keeps it.
struct TutorialNetworkData {
    int stepCompleted = 0;
    int firstLose = 0;  // carried along
};

class TutorialPlayerData {
public:
    static TutorialNetworkData& NetData() { return netData_; }
    static void Set(const TutorialNetworkData& data) { netData_ = data; }

private:
    static inline TutorialNetworkData netData_;
};

}  // namespace talvenor
