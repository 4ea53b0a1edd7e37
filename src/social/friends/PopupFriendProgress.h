#pragma once

#include "social/friends/PFFriend.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// Friends who have come as far as some place of the game.
class PopupFriendProgress : public UIDialog {
public:
    struct Param {
        PFFriend::List friendList;
    };

    Ref<SceneObject> contents;

    /// A few of them as portraits, or nothing when there are none. A tap on them lists all.
    static void ShowSome(const Ref<SceneObject>& holder, const PFFriend::List& friends, int most);

    void Shown() override;
};

}  // namespace talvenor
