#pragma once

#include "social/friends/PFFriend.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// The friends who have come to the same place: a chapter, a stage, a floor of a tower.
class PopupFriendProgress : public UIDialog {
public:
    struct Param {
        PFFriend::List friendList;
    };

    Ref<SceneObject> contents;

    void Shown() override;
};

}  // namespace talvenor
