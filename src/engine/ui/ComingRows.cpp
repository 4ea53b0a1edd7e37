#include "engine/ui/ComingRows.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/draw/Screen.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"

namespace talvenor {

DESCRIBE(ComingRows);

void ComingRows::OnEnabled() { begin_ = Clock::UnscaledTime(); }

float ComingRows::ShareOf(const Box& row) const {
    constexpr float kAll = 0.24f, kRow = 0.12f;  // seconds
    constexpr float kAtOnce = 0.35f;             // alpha from the start, or else a new tab looks empty
    constexpr float kAllDrawn = 0.05f;  // spreads the work: texts that are drawn for the first time take long
    const float since = Clock::UnscaledTime() - begin_;
    if (since >= kAll) return 1;
    const float top = row.WorldCorners()[2].y, down = std::clamp(1 - top / Screen::Size().y, 0.0f, 1.0f);
    if (since < down * kAllDrawn) return 0;
    return kAtOnce + (1 - kAtOnce) * std::clamp((since - down * (kAll - kRow)) / kRow, 0.0f, 1.0f);
}

}  // namespace talvenor
