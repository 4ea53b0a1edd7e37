#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

/// Sizes for layouts that override those of the object's other components. A negative one overrides nothing.
class LayoutElement final : public Component {
public:
    Vector2 Least() const { return least_; }
    Vector2 Preferred() const { return preferred_; }
    Vector2 Stretch() const { return stretch_; }
    void SetLeast(Vector2 size) { Set(least_, size); }
    void SetPreferred(Vector2 size) { Set(preferred_, size); }
    void SetStretch(Vector2 share) { Set(stretch_, share); }
    /// Returns whether layouts skip this element.
    bool IsIgnored() const { return ignored_; }
    void SetIgnored(bool isIgnored) { Set(ignored_, isIgnored); }

private:
    friend struct detail::Described<LayoutElement>;
    template <class T>
    void Set(T& value, T to);

    Vector2 least_{-1}, preferred_{-1}, stretch_{-1};
    bool ignored_ = false;
};

/// Gives its box the size that the content prefers.
class FitContent final : public Component {
public:
    bool across = false, upright = true;
    Vector2 most{0};  // no larger than this, where it is given; a higher screen adds to the height
};

}  // namespace talvenor
