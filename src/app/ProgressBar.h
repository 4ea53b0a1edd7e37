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

    /// Returns the progress, from 0 to 1.
    float PercentComplete() const { return newPercent; }
    void SetPercentComplete(float share) { newPercent = share; }

    void OnFirstFrame() override { Show(0); }
    void OnFrame() override;

private:
    void Show(float share);

    float newPercent = 0;
};

}  // namespace talvenor
