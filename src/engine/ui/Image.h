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
    /// Null removes the picture.
    void SetPicture(PictureRef picture);
    /// Sets a picture by its name among the game's pictures.
    void SetPicture(std::string_view name);

    /// The part that a bar or a clock shows, 0 to 1.
    float Fill() const { return fill_; }
    void SetFill(float fill);
    /// Does not stretch the picture, but leaves room beside it.
    void SetKeepsShape(bool keeps) { keepsShape_ = keeps; }

    void SetRadius(float radius) { radius_ = radius; }

    /// True if a picture or a panel can be seen.
    bool IsSeen() const;

    void OnCopied(const Component& original) override;
    Wish WishAlong(int axis) const override;
    void Paint(Painter& painter, Rect area) override;

private:
    friend struct detail::Described<Image>;
    void PaintPanel(Painter& painter, Rect area) const;
    Rect PaintRim(Painter& painter, Rect area) const;  // returns the area within the rim
    Color Tinted(Color color) const;

    mutable PictureRef picture_;
    Text name_;  // of the picture
    float fill_ = 1;
    Painter::FillFrom fillFrom_ = Painter::FillFrom::Left;
    bool keepsShape_ = false;
    bool turns_ = false;       // mirrored where texts run from the right, as an arrow has to be
    Vector2 room_{0};          // the size it wishes for, whatever the picture's is; 0 without a picture
    Color blank_;              // the panel's colour, if there is no picture
    Color lower_{0, 0, 0, 0};  // the panel's colour at its lower edge, if it is another
    float radius_ = 0, rim_ = 0;
    Color rimColor_;
    float side_ = 0;    // how much of its side is seen below it
    float light_ = 0;   // on the upper edge, 0 to 1
    float shadow_ = 0;  // its width
};

}  // namespace talvenor
