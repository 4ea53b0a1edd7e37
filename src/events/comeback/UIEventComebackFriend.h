#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

class Label;
struct FriendInfo;
struct FriendSuggestData;

/// New friends for a player who was away: ten at a time whom the server suggests. Old ones who have been away
/// even longer can be let go, once.
class UIEventComebackFriend : public Component {
public:
    Ref<Label> txtFriendNum;
    Ref<SceneObject> pnlContent, pnlInactive, pnlInactiveContent;

    /// Without a server: some of whom it might suggest.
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
