#pragma once

#include "engine/draw/Painter.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "engine/values/Text.h"

namespace talvenor {

/// A picture, or without one a plain panel: a rectangle with a colour, round corners and a rim.
class Image final : public Graphic, public HasWish {
public:
    const PictureRef& GetPicture() const;
    /// Null takes it away.
    void SetPicture(PictureRef picture);
    /// By its name among the game's pictures.
    void SetPicture(std::string_view name);

    /// The part that a bar or a clock shows, 0 to 1.
    float Fill() const { return fill_; }
    void SetFill(float fill);
    void SetFillFrom(Painter::FillFrom from) { fillFrom_ = from; }
    /// Does not stretch the picture, but leaves room beside it.
    void SetKeepsShape(bool keeps) { keepsShape_ = keeps; }

    void SetRadius(float radius) { radius_ = radius; }
    void SetRim(float width, Color color) { rim_ = width, rimColor_ = color; }

    void OnCopied(const Component& original) override;
    Wish WishAlong(int axis) const override;
    void Paint(Painter& painter, Rect area) override;

private:
    friend struct detail::Described<Image>;
    void PaintPanel(Painter& painter, Rect area) const;

    mutable PictureRef picture_;
    Text name_;  // of the picture
    float fill_ = 1;
    Painter::FillFrom fillFrom_ = Painter::FillFrom::Left;
    bool keepsShape_ = false;
    Color blank_;  // the colour of the panel that is there before a picture
    float radius_ = 0, rim_ = 0;
    Color rimColor_;
};

}  // namespace talvenor
