#pragma once

#include <functional>

#include "engine/time/Routine.h"
#include "engine/ui/Toggle.h"

namespace talvenor {

/// A toggle that a tap only switches on when a condition holds, and never off. It may have to wait for
/// something first; the game shows that it is loading meanwhile.
class ToggleCondition : public Toggle {
public:
    std::function<bool(int param)> isCondition;
    std::function<void(int param)> callback;  // when it doesn't hold
    int param = 0;

    std::function<bool()> IsWaitForCompletedCondition;
    float Duration = 0;      // the longest wait
    bool ForceFail = false;  // set meanwhile: the tap leads nowhere

    void OnPointerClick(const PointerEvent&) override;
    void OnDisabled() override;

private:
    void Decide();
    Routine WaitAndDecide();

    bool isWaiting_ = false;
};

}  // namespace talvenor
