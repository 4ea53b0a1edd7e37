#include "app/ProgressBar.h"

#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"

namespace talvenor {

DESCRIBE(ProgressBar, MEMBERS(slider, percentLabel));

void ProgressBar::OnFrame() {
    constexpr float kThere = 0.01f,
                    kLeftAfterFrame = 0.875f;  // the bar covers an eighth of the rest each 60th of a second
    const float left = newPercent - slider->Value();
    if (left == 0) return;
    const float share = 1 - std::pow(kLeftAfterFrame, Clock::UnscaledFrameTime() * 60);
    Show(std::abs(left) < kThere ? newPercent : slider->Value() + left * share);
}

void ProgressBar::Show(float share) {
    slider->SetValue(share);
    const std::string percent = WithUnit(FormatNumber(slider->Value() * 100, "0.0"), "%");
    percentLabel->SetText(TotalDownloadSizeInMB == 0 ? percent
                                                     : Format("{0} - {1}MB", percent, TotalDownloadSizeInMB));
}

}  // namespace talvenor
