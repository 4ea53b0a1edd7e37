#pragma once

#include <vector>

#include "engine/ui/Selectable.h"

namespace talvenor {

class Graphic;
class ToggleGroup;

/// On or off. Of the toggles in a group at most one is on.
class Toggle : public Selectable, public SelectHandler {
public:
    /// Runs when the state has changed, by a tap or by code.
    Event<void(bool isOn)> onValueChanged;

    bool IsOn() const { return isOn_; }
    void SetOn(bool on);
    /// Sets the state without calling anybody.
    void ShowOn(bool on);

    Ref<ToggleGroup> Group() const { return group_; }
    void SetGroup(Ref<ToggleGroup> group);
    /// What is seen while it is on.
    Ref<Graphic> Mark() const { return mark_; }

    void OnPointerClick(const PointerEvent&) override;
    void OnSubmit() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend struct detail::Described<Toggle>;
    void ShowState() override;

    bool isOn_ = false;
    Ref<ToggleGroup> group_;
    Ref<Graphic> mark_, offMark_;
};

/// Switches its other toggles off when one goes on. Code may switch all of them off; a tap on the one that is
/// on does so only with `allowSwitchOff`.
class ToggleGroup final : public Component {
public:
    bool allowSwitchOff = false;

    /// The toggles shown now, in the order they appeared.
    const std::vector<Ref<Toggle>>& Toggles() const { return toggles_; }
    Ref<Toggle> On() const;  // empty when none is

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> toggles_;
};

}  // namespace talvenor
