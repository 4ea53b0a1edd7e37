#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;

/// Shows made-up data for a daily challenge: three random bosses. The player can't fight them or win anything
/// yet.
class PopupDailyChallenge : public UIDialog {
public:
    Ref<CountTimerComp> timerRefresh;
    Ref<SceneObject> pnlContent;

    void Shown() override;
};

}  // namespace talvenor
