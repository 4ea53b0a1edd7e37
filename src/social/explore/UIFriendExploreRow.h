#pragma once

#include <functional>

#include "model/social/PFFriend.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

/// A friend who could go on a quest, unless he was sent on another.
class UIFriendExploreRow : public PlayerRow {
public:
    Ref<SceneObject> imgChosen, img_lock;

    std::function<void(UIFriendExploreRow&)> OnClick;

    void Render(const FriendInfo& info, bool isOut);
    void SetChosen(bool isChosen);
    const FriendInfo& Info() const { return info_; }
    bool IsOut() const { return isOut_; }
    void OnTapped();

private:
    FriendInfo info_;
    bool isOut_ = false;
};

}  // namespace talvenor
