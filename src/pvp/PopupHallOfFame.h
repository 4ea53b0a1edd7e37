#pragma once

#include "model/pvp/Leaderboards.h"
#include "ui/UIDialog.h"
#include "ui/reddot/BaseNotificationComponent.h"

namespace talvenor {

class AvatarSlotComp;
class Image;
class Label;

/// The first player of a leaderboard. A tap opens the board.
class UIHallOfFameComp : public BaseNotificationComponent {
public:
    Ref<AvatarSlotComp> avatar;
    Ref<Image> imgBoard;
    Ref<Label> txt_title, txt_name, txt_progress;
    Ref<SceneObject> notiHolder;

    void Setup(LeaderboardType type);
    void OnClick();
    bool CheckShowNotice() override;
    bool IsNoticeable() const override { return true; }

    void OnEnabled() override;

private:
    void OnClaimedHallOfFameReward() { CheckShowNotice(); }

    LeaderboardType type_{};
};

/// Shows who leads each board of the hall of fame.
class PopupHallOfFame : public UIDialog {
public:
    Ref<SceneObject> content;

    void Shown() override;

private:
    void ShowLeaders();
};

}  // namespace talvenor
