#pragma once

#include <string_view>

#include "engine/describe/Enum.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "engine/values/Text.h"

namespace talvenor {

ENUM(TextAlign, uint8_t, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
     LowerCenter, LowerRight)

/// A text, which may contain <color=#rrggbb> and <b>.
class Label final : public Graphic, public HasWish {
public:
    const Text& GetText() const { return text_; }
    void SetText(std::string_view text);

    float FontSize() const { return style_.size; }
    void SetFontSize(float size);
    void SetBold(bool bold);
    TextAlign Align() const { return align_; }
    void SetAlign(TextAlign align) { align_ = align; }
    void SetWrap(bool wrap);
    /// Shrinks the text down to this size rather than let it leave the box; 0 never does.
    void SetSmallest(float size) { style_.smallest = size; }
    void SetOutline(Color color) { style_.outline = color; }

    /// The text in one line; the text broken at some width.
    Vector2 PreferredSize(float width = 0) const;

    Wish WishAlong(int axis) const override;
    void Paint(Painter& painter, Rect area) override;

private:
    friend struct detail::Described<Label>;

    Text text_;
    TextStyle style_;
    TextAlign align_ = TextAlign::MiddleCenter;
};

}  // namespace talvenor
