#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

class Label;
struct FriendInfo;
struct FriendSuggestData;

/// New friends for a player who was away: the server suggests some, of whom he sees ten at a time. He can
/// also remove friends who don't play any more, but only once.
class UIEventComebackFriend : public Component {
public:
    Ref<Label> txtFriendNum;
    Ref<SceneObject> pnlContent, pnlInactive, pnlInactiveContent;

    /// With `isPreview` it shows made-up players, without a server.
    void ShowFriends(bool isPreview = false);
    void OnClickedRefreshed() { RenderListFriendSuggest(); }
    void OnClickedAddAll();
    void OnHidePanelInActiveFriends();

    /// Whether somebody has not been seen for more than three days.
    static bool IsInactive(const FriendInfo& info);

    void OnEnabled() override;

private:
    void ShowCount();
    void CheckInactiveFriends();
    void RenderListFriendSuggest();
    void OnRelationChanged(const Text& id);
    void OnUnfriended(const Text& id);
    void OnBlocked(const Text& id);

    List<std::shared_ptr<FriendSuggestData>> poolData_ = kEmpty;
};

}  // namespace talvenor
