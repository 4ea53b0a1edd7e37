/*
 * A tap decides at once, or first waits behind the loading display and then decides. While
 * isWaiting_ is set, further taps are ignored, so only one wait runs at a time.
 */
#include "spare/ToggleCondition.h"

#include "engine/describe/Describe.h"
#include "ui/UIManager.h"
#include "ui/WaitUntilWithTimeOut.h"

namespace talvenor {

DESCRIBE(ToggleCondition, Extends<Toggle>(), MEMBERS(param, Duration));

void ToggleCondition::OnPointerClick(const PointerEvent&) {
    if (!IsInteractable() || isWaiting_) return;
    ForceFail = false;
    if (IsWaitForCompletedCondition)
        Run(WaitAndDecide());
    else
        Decide();
}

void ToggleCondition::Decide() {
    // ForceFail comes first, so isCondition isn't even asked then.
    const bool holds = !ForceFail && isCondition(param);
    ForceFail = false;
    if (holds)
        SetOn(true);
    else if (callback)
        callback(param);
}

Routine ToggleCondition::WaitAndDecide() {
    isWaiting_ = true;
    UIManager::Instance().ShowLoading();
    const Wait wait = WaitUntilWithTimeOut(IsWaitForCompletedCondition, Duration);
    co_await wait;
    // Reached after a timeout too; isCondition still has the last word.
    isWaiting_ = false;
    UIManager::Instance().HideLoading();
    Decide();
}

void ToggleCondition::OnDisabled() {
    // Hides the loading display only if this toggle's own wait had shown it.
    if (std::exchange(isWaiting_, false)) UIManager::Instance().HideLoading();
    Toggle::OnDisabled();
}

}  // namespace talvenor
