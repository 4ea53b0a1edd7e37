#include "engine/ui/Label.h"

#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"

namespace talvenor {

DESCRIBE(TextStyle, Member<&Self::size>(), Member<&Self::bold>(), Member<&Self::wrap>(),
         Member<&Self::smallest>(), Member<&Self::outline>());
DESCRIBE(Label, Extends<Graphic>(), Member<&Self::text_>("text"), Member<&Self::style_>("style"),
         Member<&Self::align_>("align"));

void Label::SetText(std::string_view text) {
    if (text_ == text) return;
    text_ = text;
    Layout::WishChanged(*this);
}

void Label::SetFontSize(float size) {
    if (style_.size == size) return;
    style_.size = size;
    Layout::WishChanged(*this);
}

void Label::SetBold(bool bold) {
    if (style_.bold == bold) return;
    style_.bold = bold;
    Layout::WishChanged(*this);
}

void Label::SetWrap(bool wrap) {
    if (style_.wrap == wrap) return;
    style_.wrap = wrap;
    Layout::WishChanged(*this);
}

Vector2 Label::PreferredSize(float width) const {
    Vector2 size = MeasureText(text_, style_, width);
    return {std::ceil(size.x), std::ceil(size.y)};
}

Wish Label::WishAlong(int axis) const {
    float width = axis == 1 && style_.wrap ? Owner().Get<Box>()->Width() : 0;
    float extent = PreferredSize(width)[axis];
    return {axis == 0 && style_.wrap ? 0 : extent, extent, 0};
}

void Label::Paint(Painter& painter, Rect area) {
    if (text_.empty()) return;
    TextStyle style = style_;
    style.color = Painted();
    style.across = static_cast<TextStyle::Across>(static_cast<int>(align_) % 3);
    style.upright = static_cast<TextStyle::Upright>(static_cast<int>(align_) / 3);
    painter.Text(text_, area, style);
}

}  // namespace talvenor
