#pragma once

#include "engine/draw/Painter.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "engine/values/Text.h"

namespace talvenor {

/// A picture. Without one, it is a panel: a rectangle that can have round corners, a rim, a shadow and
/// another colour at the bottom. Light on its upper edge, and a visible side at the bottom, can make it look
/// thick.
class Image final : public Graphic, public HasSizeHint {
public:
    const PictureRef& GetPicture() const;
    void SetPicture(PictureRef picture);
    /// Sets a picture by its name among the game's pictures.
    void SetPicture(std::string_view name);

    /// Returns the part that a bar or a clock shows, 0 to 1.
    float Fill() const { return fill_; }
    void SetFill(float fill);
    /// Sets whether the picture keeps its proportions, instead of filling its whole box.
    void SetKeepsShape(bool keeps) { keepsShape_ = keeps; }

    void SetRadius(float radius) { radius_ = radius; }
    /// Sets the panel's colours at its upper and its lower edge.
    void SetColors(Color upper, Color lower) { blank_ = upper, lower_ = lower; }

    /// Returns true if it shows a picture or a coloured area. A rim alone doesn't count.
    bool IsSeen() const;

    void OnCopied(const Component& original) override;
    SizeHint SizeHintAlong(int axis) const override;
    void Paint(Painter& painter, Rect area) override;

private:
    friend struct detail::Described<Image>;
    void PaintPanel(Painter& painter, Rect area) const;
    Rect PaintRim(Painter& painter, Rect area) const;  // returns the area within the rim

    mutable PictureRef picture_;
    PictureRef sharp_;  // the same with more pixels, once it has been shown large
    Text name_;         // of the picture
    float fill_ = 1;
    Painter::FillFrom fillFrom_ = Painter::FillFrom::Left;
    bool keepsShape_ = false;
    bool turns_ = false;       // mirrored if texts run from the right, as for arrows
    Vector2 room_{0};          // preferred size for any picture; 0: the picture's own
    Color blank_;              // the panel's colour, if there is no picture
    Color lower_{0, 0, 0, 0};  // the panel's colour at its lower edge, if it is another
    float radius_ = 0, rim_ = 0;
    Color rimColor_;
    float side_ = 0;    // how much of its side is seen
    float light_ = 0;   // on the upper edge, 0 to 1
    float shadow_ = 0;  // the shadow's width
};

}  // namespace talvenor
