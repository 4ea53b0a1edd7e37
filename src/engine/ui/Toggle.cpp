#include "engine/ui/Toggle.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"

namespace talvenor {

DESCRIBE(ToggleGroup, MEMBERS(allowSwitchOff));
DESCRIBE(Toggle, Extends<Selectable>(), Member<&Self::isOn_>("isOn"), Member<&Self::group_>("group"),
         Member<&Self::mark_>("mark"), Member<&Self::offMark_>("offMark"));

void Toggle::ShowOn(bool on) {
    fade_.Stop();
    isOn_ = on;
    ShowState();
}

/// Returns the other toggles of the group. The group only lists those that are shown, so a hidden toggle has
/// to search for the others.
static std::vector<Ref<Toggle>> OthersOf(const Toggle& toggle) {
    const Ref<ToggleGroup> group = toggle.Group();
    std::vector<Ref<Toggle>> others =
        toggle.IsEnabledAndShown() ? group->Toggles() : group->Owner().GetAllInChildren<Toggle>(true);
    std::erase_if(others, [&](const Ref<Toggle>& other) {
        return !other || &*other == &toggle || other->Group() != group;
    });
    return others;
}

void Toggle::SetOn(bool on) {
    if (on == isOn_) return;
    ShowOn(on);
    if (mark_ && IsEnabledAndShown()) FadeMark();
    if (on && group_)
        for (const Ref<Toggle>& other : OthersOf(*this))
            if (other) other->SetOn(false);
    if (isOn_ != on) return;  // a handler of another toggle has switched it back
    RunCalls({}, on);
    onValueChanged(on);
}

void Toggle::SetGroup(Ref<ToggleGroup> group) {
    if (group_) std::erase(group_->toggles_, Ref(this));
    group_ = group;
    if (group_ && IsEnabledAndShown()) group_->toggles_.push_back(this);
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

void Toggle::OnEnabled() {
    if (group_) group_->toggles_.push_back(this);
    Selectable::OnEnabled();
}

void Toggle::OnDisabled() {
    if (group_) std::erase(group_->toggles_, Ref(this));
    fade_.Stop();
    ShowMark();
    Selectable::OnDisabled();
}

Ref<Toggle> ToggleGroup::On() const {
    auto on =
        std::ranges::find_if(toggles_, [](const Ref<Toggle>& toggle) { return toggle && toggle->IsOn(); });
    return on == toggles_.end() ? nullptr : *on;
}

}  // namespace talvenor
