#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/ui/TouchHandlers.h"
#include "engine/values/Text.h"

namespace talvenor {

/// An operation that a designer has bound to a widget. Run calls it on the components of `target`, with
/// `argument` or else with the widget's new value.
struct BoundCall {
    Ref<SceneObject> target;
    Text operation;
    Text argument;

    void Run(std::string_view value, int number) const;
};

/// A widget that the player can press, such as a button. Its colour shows whether it is pressed, and whether
/// it can be used.
class Selectable : public Component, public PressHandler {
public:
    bool IsInteractable() const { return interactable_; }
    void SetInteractable(bool interactable);

    /// The operations that a designer has bound to it. They run before the listeners that code adds.
    std::vector<BoundCall> calls;

    /// What a tap takes from the player for good, such as "GE 300" or "keys". Empty if it is free. If it
    /// changes, the widget ignores further taps of a player who taps several times in a row. If the widget
    /// has appeared by itself, it ignores all taps for a moment.
    Text cost;

    /// True if it does no harm to tap on several such widgets in a row, such as "Back" on one page after the
    /// other. If it fills the screen, such as "Tap to continue" below a reward, it does no harm after any
    /// tap.
    bool isHarmless = false;

    void OnPointerDown(const PointerEvent&) override { SetPressed(true); }
    void OnPointerUp(const PointerEvent&) override { SetPressed(false); }

    void OnCreated() override;
    void OnEnabled() override { ShowState(); }
    void OnDisabled() override { SetPressed(false); }

protected:
    friend struct detail::Described<Selectable>;
    void SetPressed(bool pressed);
    virtual void ShowState();
    void RunCalls(std::string_view value = {}, int number = 0) const;

    bool interactable_ = true;
    bool pressed_ = false;
};

}  // namespace talvenor
