#pragma once

#include <memory>

#include "social/bosses/BossPage.h"

namespace talvenor {

struct BossChallenge;

struct PopupFriendExploreBossInfoParam {
    std::shared_ptr<BossChallenge> bossInfo;
};

/// A boss that the player's friends have woken up on a quest, or those of a friend.
class PopupFriendExploreBossInfo : public BossPage {
public:
    void OnClickedChallengeBoss() override;

    void Shown() override;

private:
    std::shared_ptr<BossChallenge> boss_;
};

}  // namespace talvenor
