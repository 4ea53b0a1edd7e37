#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace talvenor {

class Box;

/// A progress bar.
class Slider final : public Component {
public:
    Event<void(float value)> onValueChanged;

    float Value() const { return value_; }
    /// Sets the value within the limits. NaN becomes the lower limit, so that 0 of 0 is an empty bar.
    void SetValue(float value);
    void SetLimits(float least, float most);
    /// Moves a box along the bar, to where the bar would end at this value.
    void Place(Box& box, float value) const;

    void OnCreated() override { Show(); }

private:
    friend struct detail::Described<Slider>;
    void Show();
    float PartOf(float value) const { return most_ > least_ ? (value - least_) / (most_ - least_) : 0; }

    float value_ = 0, least_ = 0, most_ = 1;
    Ref<Box> bar_;  // spans the part of its parent that is full
};

}  // namespace talvenor
