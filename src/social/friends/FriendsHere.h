#pragma once

#include "engine/scene/Component.h"
#include "model/social/PFFriend.h"

namespace talvenor {

/// Shows that friends have reached this place, too: pictures of the first ones, and all of them after a tap.
class FriendsHere : public Component {
public:
    Ref<SceneObject> avatars;
    int most = 1;  // pictures

    /// Shows some friends, or hides the widget if there are none. Those with the highest level come first,
    /// unless `areInOrder` is set.
    void Show(PFFriend::List friends, bool areInOrder = false);
    void OnClick();

private:
    PFFriend::List friends_;
};

}  // namespace talvenor
