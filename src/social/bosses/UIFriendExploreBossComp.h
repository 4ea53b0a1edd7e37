#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Image;
class Label;
struct BossChallenge;

/// A boss that was woken up on a quest, and the player who had sent his friends there.
class UIFriendExploreBossComp : public Component {
public:
    Ref<Image> BossAvatar;
    Ref<Label> txtBossName, Txt_Host_Name, Txt_BtnChallenge;
    Ref<CountTimerComp> Txt_Duration;
    Ref<Button> BtnChallenge;

    void LoadUI(std::shared_ptr<BossChallenge> boss);
    void OnBtnChallengeClicked();

private:
    void ShowHost();

    std::shared_ptr<BossChallenge> bossInfo_;
};

}  // namespace talvenor
