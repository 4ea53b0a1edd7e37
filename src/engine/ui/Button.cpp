#include "engine/ui/Button.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(Button, Extends<Selectable>());

void Button::Click() {
    RunCalls();
    onClick();
}

void Button::OnPointerClick(const PointerEvent&) {
    if (interactable_) Click();
}
void Button::OnSubmit() {
    if (interactable_) Click();
}

}  // namespace talvenor
