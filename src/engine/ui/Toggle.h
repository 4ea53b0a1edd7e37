#pragma once

#include <vector>

#include "engine/time/Tween.h"
#include "engine/ui/Selectable.h"

namespace talvenor {

class Graphic;
class ToggleGroup;

/// A switch that is on or off. In a group, at most one toggle is on.
class Toggle : public Selectable, public SelectHandler {
public:
    /// Runs when the state has changed, by a tap or by code.
    Event<void(bool isOn)> onValueChanged;

    bool IsOn() const { return isOn_; }
    void SetOn(bool on);
    /// Sets the state without calling handlers or operations.
    void ShowOn(bool on);

    Ref<ToggleGroup> Group() const { return group_; }
    void SetGroup(Ref<ToggleGroup> group);
    /// Returns the graphic that is visible while the toggle is on.
    Ref<Graphic> Mark() const { return mark_; }

    void OnPointerClick(const PointerEvent&) override;
    void OnSubmit() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend struct detail::Described<Toggle>;
    void ShowState() override;
    void ShowMark();
    void FadeMark();

    bool isOn_ = false;
    Ref<ToggleGroup> group_;
    Ref<Graphic> mark_, offMark_;
    Tween fade_;  // of the mark, after a change
};

/// Switches the other toggles off when one goes on. Code may switch all of them off. If the player taps the
/// one that is on, it only goes off with `allowSwitchOff`.
class ToggleGroup final : public Component {
public:
    bool allowSwitchOff = false;

    /// Returns the toggles that are shown now, in the order in which they appeared.
    const std::vector<Ref<Toggle>>& Toggles() const { return toggles_; }
    Ref<Toggle> On() const;  // empty if none is on

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> toggles_;
};

}  // namespace talvenor
