#pragma once

#include "events/bosses/EventBossPage.h"
#include "net/api/RequestSender.h"

namespace talvenor {

class Slider;

/// The page of the boss that all players of a server fight. It shows their common progress, and how often the
/// player can still fight today. More fights can be bought.
class PopupEventWorldBossInfo : public EventBossPage {
public:
    PopupEventWorldBossInfo();

    Ref<Label> txtAura;
    Ref<Slider> BossProgress;
    Ref<Label> txtBossProgress;
    Ref<SceneObject> Star;  // five, one for each server reward
    Ref<SceneObject> imgNoti;
    Ref<Button> btnRefresh;

    void OnClickedRefreshBtn();
    void Shown() override;

private:
    Attempts AttemptsToday() const override;
    void ShowAttempts() override;
    void SetupBossProgress();
    void ShowProgress(int total);

    RequestSender refresh_{this};
};

}  // namespace talvenor
