#pragma once

#include "engine/time/Tween.h"
#include "engine/ui/Selectable.h"

namespace talvenor {

class Graphic;
class ToggleGroup;

/// A switch that is on or off. The tabs of a page are toggles in a group.
class Toggle : public Selectable, public SelectHandler {
public:
    /// Not raised by ShowOn, or when another toggle of the group goes on.
    Event<void(bool isOn)> onValueChanged;

    bool IsOn() const { return isOn_; }
    /// Sets the state. If it has changed, calls the operations and handlers.
    void SetOn(bool on);
    /// Sets the state without calling handlers or operations, as for the first tab of a page that opens.
    void ShowOn(bool on);

    void SetGroup(Ref<ToggleGroup> group) { group_ = group; }

    void OnPointerClick(const PointerEvent&) override;
    void OnSubmit() override;
    void OnDisabled() override;

private:
    friend struct detail::Described<Toggle>;
    void Change(bool on, bool fades);
    void ShowState() override;
    void ShowMark();
    void FadeMark();

    bool isOn_ = false;
    Ref<ToggleGroup> group_;
    Ref<Graphic> mark_, offMark_;
    Tween fade_;  // of the mark, after a change
};

/// A group of toggles below this object. When one goes on, the others go off, but don't call their handlers.
/// A tap on the one that is on switches it off only with `allowSwitchOff`.
class ToggleGroup final : public Component {
public:
    bool allowSwitchOff = false;
};

}  // namespace talvenor
