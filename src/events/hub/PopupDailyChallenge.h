#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;

/// What the daily challenge may look like one day: three bosses, drawn anew each time. Nothing is at stake
/// yet.
class PopupDailyChallenge : public UIDialog {
public:
    Ref<CountTimerComp> timerRefresh;
    Ref<SceneObject> pnlContent;

    void Shown() override;
};

}  // namespace talvenor
