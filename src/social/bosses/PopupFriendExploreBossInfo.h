#pragma once

#include "social/bosses/GreatBossPage.h"

namespace talvenor {

/// A boss that was woken up on a quest by the player's friends, or by those of a friend.
class PopupFriendExploreBossInfo : public GreatBossPage {
public:
    void OnClickedChallengeBoss() override;

    void Shown() override;
};

}  // namespace talvenor
