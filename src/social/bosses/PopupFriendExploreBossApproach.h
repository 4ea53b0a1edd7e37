#pragma once

#include <memory>

#include "ui/UIDialog.h"

namespace talvenor {

class AvatarSlotComp;
class CountTimerComp;
class Image;
class Label;
struct BossChallenge;

/// Tells that friends have come back from a quest, and have woken up a boss on their way.
class PopupFriendExploreBossApproach : public DialogWith<std::shared_ptr<BossChallenge>> {
public:
    Ref<Image> Ground, BossAvatar;
    Ref<Label> txtBossName;
    Ref<CountTimerComp> Txt_Expired;

    void OnClickedChallenge();

    void Shown() override;
};

}  // namespace talvenor
