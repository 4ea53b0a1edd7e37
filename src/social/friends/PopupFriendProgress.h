#pragma once

#include "model/social/PFFriend.h"
#include "ui/UIDialog.h"

namespace talvenor {

struct PopupFriendProgressParam {
    PFFriend::List friendList;
};

/// The friends who have come to the same place, such as a chapter, a stage or a floor.
class PopupFriendProgress : public DialogWith<PopupFriendProgressParam> {
public:
    Ref<SceneObject> contents;

    void Shown() override;

private:
    void ShowFriends();
    void RemoveFormerFriends();
};

}  // namespace talvenor
