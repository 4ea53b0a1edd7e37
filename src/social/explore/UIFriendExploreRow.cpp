#include "social/explore/UIFriendExploreRow.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "ui/widgets/AvatarSlotComp.h"

namespace talvenor {

DESCRIBE(UIFriendExploreRow, Extends<PlayerRow>(), MEMBERS(imgChosen, img_lock),
         Operation<&Self::OnTapped>());

void UIFriendExploreRow::Render(const FriendInfo& info, bool isOut) {
    info_ = info;
    isOut_ = isOut;
    Show(PublicPlayer::Of(info));
    Avatar->clickToShowProfile = false;  // a tap anywhere chooses him
    img_lock->SetActive(isOut);
    SetChosen(false);
}

void UIFriendExploreRow::SetChosen(bool isChosen) { imgChosen->SetActive(isChosen); }

void UIFriendExploreRow::OnTapped() {
    if (!isOut_ && OnClick) OnClick(*this);
}

}  // namespace talvenor
