#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "foundation/QEVGameConst.h"
#include "model/social/PFFriend.h"

namespace talvenor {

class RequestSender;
struct PlayFabError;

/// The player's friends, requests for friendship, and blocked players. The account service keeps the list;
/// the game server changes it. OnDownloadFriendCompleted is sent when the list may have changed.
class PFFriendManager {
public:
    using List = PFFriend::List;

    static constexpr int kMaxFriends = QEVGameConst::MAX_FRIEND;

    static inline PFFriend FriendInfos;
    /// What to fetch after the battle, because it has changed meanwhile.
    static inline bool NeedPullFriendList = false, NeedPullKeyFriend = false;

    static List GetFriendList() { return FriendInfos.GetFriendList(); }
    static List GetFriendRequestList() { return FriendInfos.GetFriendRequestList(); }
    static List GetFriendResponseList() { return FriendInfos.GetFriendResponseList(); }
    static List GetBlockedList() { return FriendInfos.GetBlockedList(); }
    static bool IsFriend(std::string_view id) { return FriendInfos.IsFriend(id); }
    static bool IsBlocked(std::string_view id) { return FriendInfos.IsBlock(id); }
    static bool IsSentFriendRequest(std::string_view id) { return FriendInfos.IsSentRequest(id); }
    static bool CanApproveFriendRequest(std::string_view id) { return FriendInfos.CanApprove(id); }
    static const FriendInfo* GetFriendInfo(std::string_view id) { return FriendInfos.GetFriendInfo(id); }
    /// Returns the name of a player in the list; null for other players.
    static Text GetDisplayName(std::string_view id);
    /// Returns the friends who stand at this stage, or on this floor of a tower such as "towerLevelElf".
    static List FindSameCampaignNodeFriends(int stage) { return FindByStatistic("stage", stage); }
    static List FindSameTowerFloorFriends(int towerLevel, std::string_view towerType) {
        return FindByStatistic(towerType, towerLevel);
    }

    // --- What the account service knows

    /// Fetches the friend list. Unless `force` is set, does nothing if the list is there already (returns
    /// true) or on its way (returns false).
    static bool PullFriendInfos(bool force, bool showLoading = false, std::function<void()> done = {});
    /// Fetches the list again, but at most once a minute.
    static void CheckIntervalPullFriendList();
    /// Fetches the gifts and other data about friends.
    static void PullKeyFriend(std::function<void(bool)> done = {});
    using Found = std::function<void(const FriendInfo*, const PlayFabError&)>;
    /// Finds a player by id or name. Calls back with null and the reason if there is nobody, or if the
    /// account service can't be reached.
    static void SearchFriend(const Text& input, const Found& done);

    /// Fetches another player's friend list, unless it is known already. It is empty after an error.
    static void GetPlayerFriendList(const Text& id, std::function<void(const List&)> done = {});
    /// Returns true if a player has blocked this one. Only known after GetPlayerFriendList.
    static bool IsBlockedByPlayer(const Text& id);

    // --- Requests to the game server. `ask` belongs to the screen that sends one. The friend list is brought
    // up to date even if the screen is gone.

    using Done = std::function<void()>;  // called after a success, if the screen still exists
    static void RequestAddFriend(RequestSender& ask, const Text& id, Done done = {});
    static void RequestApproveFriends(RequestSender& ask, const talvenor::List<Text>& ids, bool isApprove,
                                      Done done = {});
    static void RequestDeleteFriend(RequestSender& ask, const Text& id, Done done = {});
    /// Sends and collects gifts, and tells the player how it went.
    static void RequestSendAndReceiveGift(RequestSender& ask, const talvenor::List<Text>& sendList,
                                          const talvenor::List<Text>& receiveList);
    static void RequestBlockFriend(RequestSender& ask, const Text& id, int server, Done done = {});
    static void RequestUnBlockFriend(RequestSender& ask, const Text& id, int server, Done done = {});
    static void UpdateFriendNumToServer();

    /// Forgets all players, for the next session.
    static void ClearAll();

private:
    static List FindByStatistic(std::string_view statistic, int value);
    static void FindPlayFabIdFromDisplayName(const Text& name, bool addEmptySpace,
                                             std::function<void(const Text&, const PlayFabError&)> done);
    static void GetProfile(const Text& id, const Found& done);

    static inline int downloads_ = 0;  // only the answer with this number counts
    static inline bool isDownloading_ = false;
    static inline int64_t lastPullFriendList_ = 0;  // Unix seconds
    static inline Map<Text, PFFriend> playerFriends_ = kEmpty;
};

}  // namespace talvenor
