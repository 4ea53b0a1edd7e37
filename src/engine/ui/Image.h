#pragma once

#include "engine/draw/Painter.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "engine/values/Text.h"

namespace talvenor {

/// A picture, or without one a panel: a rectangle with round corners and a rim, darker below than above, with
/// the side that a thick thing shows, light on its upper edge, and a shadow.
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
    /// Does not stretch the picture, but leaves room beside it.
    void SetKeepsShape(bool keeps) { keepsShape_ = keeps; }

    void SetRadius(float radius) { radius_ = radius; }

    /// Whether there is a picture or a panel at all, and not only a place for one.
    bool IsSeen() const;

    void OnCopied(const Component& original) override;
    Wish WishAlong(int axis) const override;
    void Paint(Painter& painter, Rect area) override;

private:
    friend struct detail::Described<Image>;
    void PaintPanel(Painter& painter, Rect area) const;
    Rect PaintRim(Painter& painter, Rect area) const;  // answers what it leaves
    Color Tinted(Color color) const;

    mutable PictureRef picture_;
    Text name_;  // of the picture
    float fill_ = 1;
    Painter::FillFrom fillFrom_ = Painter::FillFrom::Left;
    bool keepsShape_ = false;
    bool turns_ = false;       // where texts run from the right, since it points to a side or leaves one free
    Vector2 room_{0};          // that it wants, whatever the picture's size is; without a picture none
    Color blank_;              // the colour of the panel that is there before a picture
    Color lower_{0, 0, 0, 0};  // the panel's colour at its lower edge, if it is another
    float radius_ = 0, rim_ = 0;
    Color rimColor_;
    float side_ = 0;    // how much of its side is seen below it
    float light_ = 0;   // on the upper edge, 0 to 1
    float shadow_ = 0;  // its width
};

}  // namespace talvenor
