#pragma once

#include <functional>

#include "engine/time/Routine.h"
#include "engine/ui/Toggle.h"

namespace talvenor {

/// A toggle that a tap only switches on, and only if a condition holds. It may have to wait for something
/// first; the game shows meanwhile that it is loading.
class ToggleCondition : public Toggle {
public:
    std::function<bool(int param)> isCondition;
    std::function<void(int param)> callback;  // called when the condition doesn't hold
    int param = 0;

    std::function<bool()> IsWaitForCompletedCondition;
    float Duration = 0;      // the longest wait
    bool ForceFail = false;  // code may set this during the wait, so that the condition fails

    void OnPointerClick(const PointerEvent&) override;
    void OnDisabled() override;

private:
    void Decide();
    Routine WaitAndDecide();

    bool isWaiting_ = false;
};

}  // namespace talvenor
