#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Label;
class Slider;

/// A bar that shows progress, also in per cent.
class ProgressBar : public Component {
public:
    Ref<Slider> slider;
    Ref<Label> percentLabel;
    int TotalDownloadSizeInMB = 0;  // also shown, unless it is 0

    /// Returns the progress that the bar moves to, from 0 to 1.
    float PercentComplete() const { return newPercent; }
    /// Lets the bar move to this progress.
    void SetPercentComplete(float share) { newPercent = share; }
    /// Shows this progress at once. From there, the bar moves on to PercentComplete().
    void Show(float share);

    void OnFirstFrame() override { Show(0); }
    void OnFrame() override;

private:
    float newPercent = 0;
};

}  // namespace talvenor
