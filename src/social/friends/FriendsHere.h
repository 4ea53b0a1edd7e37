#pragma once

#include "engine/scene/Component.h"
#include "model/social/PFFriend.h"

namespace talvenor {

/// Shows on a place that friends are there, too: the first of them by their pictures, and all after a tap.
class FriendsHere : public Component {
public:
    Ref<SceneObject> avatars;
    int most = 1;  // pictures

    /// Nothing is seen without friends. The first ones have the highest level, unless they are in order.
    void Show(PFFriend::List friends, bool areInOrder = false);
    void OnClick();

private:
    PFFriend::List friends_;
};

}  // namespace talvenor
