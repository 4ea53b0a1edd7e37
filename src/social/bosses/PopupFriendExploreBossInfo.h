#pragma once

#include "social/bosses/BossPage.h"

namespace talvenor {

/// A boss that the player's friends have woken up on a quest, or those of a friend.
class PopupFriendExploreBossInfo : public BossPage {
public:
    void OnClickedChallengeBoss() override;

    void Shown() override;
};

}  // namespace talvenor
