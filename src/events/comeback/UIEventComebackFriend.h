#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

class Label;
struct FriendInfo;
struct FriendSuggestData;

/// Suggests new friends to a player who was away, up to ten at a time. The player can also remove friends who
/// don't play any more.
class UIEventComebackFriend : public Component {
public:
    Ref<Label> txtFriendNum;
    Ref<SceneObject> pnlContent, pnlInactive, pnlInactiveContent;

    /// Shows the suggested friends. With `isPreview`, they are made-up players, and no server is needed.
    void ShowFriends(bool isPreview = false);
    /// Makes ShowFriends ask the server again.
    void Forget() { poolData_ = kEmpty; }
    void OnClickedRefreshed() { RenderListFriendSuggest(); }
    void OnClickedAddAll();
    void OnHidePanelInActiveFriends();

    /// Returns true if a friend hasn't been online for more than three days.
    static bool IsInactive(const FriendInfo& info);

    void OnEnabled() override;

private:
    void ShowCount();
    void CheckInactiveFriends();
    void RenderListFriendSuggest();
    void OnFriendsChanged();
    void OnUnfriended(const Text& id);
    void OnBlocked(const Text& id);

    List<std::shared_ptr<FriendSuggestData>> poolData_ = kEmpty;
};

}  // namespace talvenor
