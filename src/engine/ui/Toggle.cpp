#include "engine/ui/Toggle.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"

namespace talvenor {

DESCRIBE(ToggleGroup, MEMBERS(allowSwitchOff));
DESCRIBE(Toggle, Extends<Selectable>(), Member<&Self::isOn_>("isOn"), Member<&Self::group_>("group"),
         Member<&Self::mark_>("mark"), Member<&Self::offMark_>("offMark"));

void Toggle::SetOn(bool on) {
    if (on == isOn_) return;
    Change(on, true);
    RunCalls({}, on);
    onValueChanged(on);
}

void Toggle::ShowOn(bool on) { Change(on, false); }

void Toggle::Change(bool on, bool fades) {
    fade_.Stop();
    isOn_ = on;
    ShowState();
    if (fades && mark_ && IsEnabledAndShown()) FadeMark();
    if (!on || !group_) return;
    for (const Ref<Toggle>& other : group_->Owner().GetAllInChildren<Toggle>(true))
        if (&*other != this && other->group_ == group_ && other->isOn_) other->Change(false, fades);
}

void Toggle::ShowState() {
    Selectable::ShowState();
    if (!fade_.IsRunning()) ShowMark();
    if (offMark_) offMark_->SetEnabled(!isOn_);
}

void Toggle::ShowMark() {
    if (!mark_) return;
    mark_->tint.a = 1;
    mark_->SetEnabled(isOn_);
}

void Toggle::FadeMark() {
    constexpr float kSeconds = 0.1f;
    mark_->tint.a = isOn_ ? 0 : 1;
    mark_->SetEnabled(true);
    fade_ = Tween::To<float>(
                this, [this] { return mark_->tint.a; }, [this](float alpha) { mark_->tint.a = alpha; },
                isOn_ ? 1 : 0, kSeconds)
                .Unscaled()
                .OnComplete([this] { ShowMark(); });
}

void Toggle::OnPointerClick(const PointerEvent&) { OnSubmit(); }

void Toggle::OnSubmit() {
    if (!interactable_) return;
    if (!isOn_ || !group_ || group_->allowSwitchOff) SetOn(!isOn_);
}

void Toggle::OnDisabled() {
    fade_.Stop();
    ShowMark();
    Selectable::OnDisabled();
}

}  // namespace talvenor
