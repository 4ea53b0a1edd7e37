#include "engine/ui/Slider.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"

namespace talvenor {

DESCRIBE(Slider, Member<&Self::value_>("value"), Member<&Self::least_>("least"), Member<&Self::most_>("most"),
         Member<&Self::bar_>("bar"));

void Slider::SetValue(float value) {
    value = value >= least_ ? std::min(value, most_) : least_;
    if (value == value_) return;
    value_ = value;
    Show();
    onValueChanged(value);
}

void Slider::SetLimits(float least, float most) {
    least_ = least;
    most_ = std::max(least, most);
    SetValue(value_);
    Show();
}

void Slider::Place(Box& box, float value) const {
    const float part = PartOf(value);
    const Vector2 place(Language::IsRightToLeft() ? 1 - part : part, 0.5f);
    box.SetAnchors(place, place);
    box.SetAnchoredPosition({0, 0});
}

void Slider::Show() {
    if (!bar_) return;
    const float part = PartOf(value_);
    if (Language::IsRightToLeft())
        bar_->SetAnchorMin({1 - part, bar_->AnchorMin().y});
    else
        bar_->SetAnchorMax({part, bar_->AnchorMax().y});
}

}  // namespace talvenor
