#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;

/// Shows made-up data for a daily challenge: three bosses, chosen at random. There is nothing to fight or to
/// win yet.
class PopupDailyChallenge : public UIDialog {
public:
    Ref<CountTimerComp> timerRefresh;
    Ref<SceneObject> pnlContent;

    void Shown() override;
};

}  // namespace talvenor
