#include "social/friends/FriendsHere.h"

#include <algorithm>
#include <functional>

#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "social/friends/PopupFriendProgress.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(FriendsHere, Member<&Self::avatars>().Rows<AvatarSlotComp>(), MEMBERS(most),
         Operation<&Self::OnClick>());

void FriendsHere::Show(PFFriend::List friends, bool areInOrder) {
    friends_ = std::move(friends);
    if (!areInOrder)
        std::ranges::stable_sort(friends_, std::ranges::greater(),
                                 [](const FriendInfo& one) { return one.GetStatistic("level"); });
    Owner().SetActive(!friends_.empty());
    Rows(avatars, std::min(friends_.size(), static_cast<size_t>(most)),
         [&](int i, AvatarSlotComp& slot) { slot.Render(PublicPlayer::Of(friends_[i])); });
}

void FriendsHere::OnClick() { OpenDialog<PopupFriendProgress>({friends_}); }

}  // namespace talvenor
