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

/// A text, which may contain <color=#rrggbb> and <b>. A designer writes a text key, or words that need no
/// translation. The label translates it whenever it is enabled, until code sets a text.
///
/// A number can have its icon beside it, or its name small above it, so that it never stands alone.
class Label final : public Graphic, public HasSizeHint {
public:
    const Text& GetText() const;
    void SetText(std::string_view text);
    /// Sets the icon. Null removes it.
    void SetIcon(PictureRef picture);

    float FontSize() const { return style_.size; }
    void SetFontSize(float size);
    void SetOutline(Color color) { style_.outline = color; }

    /// Returns the size of the text alone. Lines longer than `width` are broken; with 0, none are.
    Vector2 PreferredSize(float width = 0) const;

    SizeHint SizeHintAlong(int axis) const override;
    void Paint(Painter& painter, Rect area) override;
    void OnEnabled() override;
    void OnCopied(const Component& original) override;

private:
    friend struct detail::Described<Label>;
    bool StandsOnPanel() const;
    float TextWidth() const;
    const PictureRef& Icon() const;
    float IconRoom() const;
    void PaintIcon(Painter& painter, Rect& area, TextStyle& style) const;
    void PaintName(Painter& painter, Rect& area, const TextStyle& style) const;

    Text term_;          // as the designer wrote it; null once code has set a text
    mutable Text text_;  // as it is shown
    Text name_;
    Text iconName_;
    mutable PictureRef icon_;
    Vector2 padding_{0};
    TextStyle style_;
    Color outlineOnPictures_{0, 0, 0, 0};  // used unless a panel without a picture is behind the text
    TextAlign align_ = TextAlign::MiddleCenter;
};

}  // namespace talvenor
