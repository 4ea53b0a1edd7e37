#include "engine/ui/Image.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/draw/Picture.h"

namespace talvenor {

DESCRIBE(Image, Extends<Graphic>(), Member<&Self::name_>("picture"), Member<&Self::fill_>("fill"),
         Member<&Self::fillFrom_>("fillFrom"), Member<&Self::keepsShape_>("keepsShape"),
         Member<&Self::blank_>("blank"), Member<&Self::radius_>("radius"), Member<&Self::rim_>("rim"),
         Member<&Self::rimColor_>("rimColor"));

const PictureRef& Image::GetPicture() const {
    if (!picture_ && !name_.empty()) picture_ = Pictures::Find(name_);
    return picture_;
}

void Image::SetPicture(PictureRef picture) {
    if (picture == picture_) return;
    picture_ = std::move(picture);
    name_ = picture_ ? Text(picture_->Name()) : Text();
    Layout::WishChanged(*this);
}

void Image::SetPicture(std::string_view name) { SetPicture(name.empty() ? nullptr : Pictures::Find(name)); }

void Image::SetFill(float fill) { fill_ = fill >= 0 ? std::min(fill, 1.0f) : 0; }  // 0 for no number, too

void Image::OnCopied(const Component& original) {
    Graphic::OnCopied(original);
    picture_ = static_cast<const Image&>(original).picture_;  // it may have come from the web
}

Wish Image::WishAlong(int axis) const {
    if (const PictureRef& picture = GetPicture(); picture && !picture->IsMissing()) {
        float extent = static_cast<float>(axis == 0 ? picture->Width() : picture->Height());
        return {0, extent, 0};
    }
    return {};
}

void Image::Paint(Painter& painter, Rect area) {
    const PictureRef& picture = GetPicture();
    if (!picture && fill_ >= 1) return PaintPanel(painter, area);
    if (picture && keepsShape_ && picture->Width() > 0 && picture->Height() > 0) {
        Vector2 shape{picture->Width(), picture->Height()};
        float scale = std::min(area.width / shape.x, area.height / shape.y);
        Vector2 corner = area.Center() - shape * scale / 2.0f;
        area = {corner.x, corner.y, shape.x * scale, shape.y * scale};
    }
    if (fill_ >= 1)
        painter.Image(picture, area, Painted());
    else
        painter.FilledImage(picture, area, fill_, fillFrom_, Painted());
}

void Image::PaintPanel(Painter& painter, Rect area) const {
    Color color = Painted();
    color = {color.r * blank_.r, color.g * blank_.g, color.b * blank_.b, color.a * blank_.a};
    if (rim_ > 0) {
        Color rim = rimColor_;
        rim.a *= color.a;
        painter.RoundRectangle(area, radius_, rim);
        area = area.Grown(-rim_);
    }
    float radius = std::max(0.0f, radius_ - rim_);
    if (radius > 0)
        painter.RoundRectangle(area, radius, color);
    else
        painter.Rectangle(area, color);
}

}  // namespace talvenor
