#include "engine/ui/Image.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "engine/describe/Describe.h"
#include "engine/draw/Material.h"
#include "engine/draw/Picture.h"
#include "engine/text/Translate.h"

namespace talvenor {
namespace {

/// Returns a point on the outline of a rectangle with round corners. Steps are counted from its right side,
/// over the top.
Vector2 StepAround(Rect area, float radius, int step, int stepsInCorner) {
    const int corner = step / (stepsInCorner + 1) % 4;
    const float part = static_cast<float>(step % (stepsInCorner + 1)) / static_cast<float>(stepsInCorner);
    const float angle = (static_cast<float>(corner) + part) * std::numbers::pi_v<float> / 2;
    const Vector2 center{corner == 0 || corner == 3 ? area.Right() - radius : area.x + radius,
                         corner < 2 ? area.Top() - radius : area.y + radius};
    return center + radius * Vector2{std::cos(angle), std::sin(angle)};
}

/// Paints only the edge of a panel, `width` units wide inwards.
void PaintEdge(Painter& painter, Rect area, float radius, float width, Color color) {
    constexpr int kSteps = 8;
    const float smaller = std::min(area.width, area.height) / 2;
    if (smaller <= width) return painter.RoundRectangle(area, radius, color);
    radius = std::clamp(radius, 0.0f, smaller);
    const Rect hole = area.Grown(-width);
    const float within = std::max(0.0f, radius - width);
    for (int step = 0; step < 4 * (kSteps + 1); ++step) {
        const Vector2 from = StepAround(area, radius, step, kSteps),
                      to = StepAround(area, radius, step + 1, kSteps);
        const float length = std::hypot(to.x - from.x, to.y - from.y);
        // Opaque pieces reach into the next one, or the ground would shine through between their soft ends.
        const Vector2 more = length > 0 && color.a >= 1 ? (to - from) / length : Vector2{0, 0};
        painter.Polygon(std::array{from, to + more, StepAround(hole, within, step + 1, kSteps) + more,
                                   StepAround(hole, within, step, kSteps)},
                        color);
    }
}

}  // namespace

DESCRIBE(Image, Extends<Graphic>(), Member<&Self::name_>("picture"), Member<&Self::fill_>("fill"),
         Member<&Self::fillFrom_>("fillFrom"), Member<&Self::keepsShape_>("keepsShape"),
         Member<&Self::turns_>("turns"), Member<&Self::room_>("room"),
         Member<&Self::blank_>("blank"), Member<&Self::radius_>("radius"), Member<&Self::rim_>("rim"),
         Member<&Self::rimColor_>("rimColor"), Member<&Self::lower_>("lower"), Member<&Self::side_>("side"),
         Member<&Self::light_>("light"), Member<&Self::shadow_>("shadow"));

const PictureRef& Image::GetPicture() const {
    if (!picture_ && !name_.empty()) picture_ = Pictures::Find(name_);
    return picture_;
}

void Image::SetPicture(PictureRef picture) {
    if (picture == picture_) return;
    picture_ = std::move(picture);
    sharp_ = nullptr;
    name_ = picture_ ? Text(picture_->Name()) : Text();
    Layout::SizeHintChanged(*this);
}

void Image::SetPicture(std::string_view name) { SetPicture(name.empty() ? nullptr : Pictures::Find(name)); }

void Image::SetFill(float fill) { fill_ = fill >= 0 ? std::min(fill, 1.0f) : 0; }  // NaN becomes 0, too

void Image::OnCopied(const Component& original) {
    Graphic::OnCopied(original);
    picture_ = static_cast<const Image&>(original).picture_;  // it may have come from the web
}

bool Image::IsSeen() const {
    return IsEnabledAndShown() && (GetPicture() ? FinalColor().a : (blank_ * FinalColor()).a) > 0;
}

SizeHint Image::SizeHintAlong(int axis) const {
    if (room_[axis] > 0) return GetPicture() ? SizeHint{room_[axis], room_[axis], 0} : SizeHint{};
    if (const PictureRef& picture = GetPicture(); picture && !picture->IsMissing()) {
        float extent = static_cast<float>(axis == 0 ? picture->Width() : picture->Height());
        return {0, extent, 0};
    }
    return {};
}

void Image::Paint(Painter& painter, Rect area) {
    const PictureRef& picture = GetPicture();
    if (!picture) {
        if (fill_ >= 1) return PaintPanel(painter, area);
        if (fillFrom_ == Painter::FillFrom::Clockwise)
            return painter.FilledImage(nullptr, area, fill_, fillFrom_, blank_ * FinalColor());
        if (fill_ <= 0) return;
        painter.Save();
        painter.Clip(Painter::PartOf(area, fill_, fillFrom_));
        PaintPanel(painter, area);
        return painter.Restore();
    }
    if (keepsShape_ && picture->Width() > 0 && picture->Height() > 0) {
        Vector2 shape{picture->Width(), picture->Height()};
        float scale = std::min(area.width / shape.x, area.height / shape.y);
        Vector2 corner = area.Center() - shape * scale / 2.0f;
        area = {corner.x, corner.y, shape.x * scale, shape.y * scale};
    }
    area = PaintRim(painter, area);
    if (!sharp_ || sharp_ == picture) sharp_ = Pictures::SharpFor(picture, area.width);
    if (turns_ && Language::IsRightToLeft()) painter.Place(Matrix::Of({2 * area.Center().x, 0}, 0, {-1, 1}));
    if (fill_ >= 1)
        painter.Image(sharp_, area, FinalColor(), std::max(0.0f, radius_ - rim_));
    else
        painter.FilledImage(sharp_, area, fill_, fillFrom_, FinalColor());
}

Rect Image::PaintRim(Painter& painter, Rect area) const {
    if (rim_ <= 0) return area;
    const Color rim{rimColor_.r * tint.r, rimColor_.g * tint.g, rimColor_.b * tint.b,
                    rimColor_.a * FinalColor().a};
    // If the panel is opaque, the whole area can have the rim's colour below it, which is drawn faster than
    // an edge.
    if (GetPicture() || (blank_ * FinalColor()).a >= 1)
        painter.RoundRectangle(area, radius_, rim);
    else
        PaintEdge(painter, area, radius_, rim_, rim);
    return area.Grown(-rim_);
}

void Image::PaintPanel(Painter& painter, Rect area) const {
    const Color upper = blank_ * FinalColor();
    // A panel that can't be used now is only a dark area, whatever colour it has otherwise.
    if (material_ && material_->grey > 0 && upper.a > 0)
        return painter.RoundRectangle(area, radius_, {0.05f, 0.04f, 0.16f, 0.4f * upper.a});
    Color lower = lower_.a > 0 ? lower_ : upper;
    if (upper.a <= 0) {
        PaintRim(painter, area);
        return;
    }
    if (lower_.a > 0) lower = {lower.r * tint.r, lower.g * tint.g, lower.b * tint.b, lower.a * upper.a};
    if (shadow_ > 0) {
        constexpr float kStrength = 0.45f, kFalls = 0.3f;
        painter.Shadow({area.x, area.y - shadow_ * kFalls, area.width, area.height}, radius_, shadow_,
                       {0, 0, 0, kStrength * upper.a});
    }
    area = PaintRim(painter, area);
    const float radius = std::max(0.0f, radius_ - rim_);
    if (side_ > 0) {
        constexpr float kDarker = 0.68f;
        painter.RoundRectangle(area, radius,
                               {lower.r * kDarker, lower.g * kDarker, lower.b * kDarker, lower.a});
        area = {area.x, area.y + side_, area.width, area.height - side_};
    }
    if (light_ > 0) {
        constexpr float kThick = 4;
        auto lit = [&](float value) { return value + (1 - value) * light_; };
        painter.RoundRectangle(area, radius, {lit(upper.r), lit(upper.g), lit(upper.b), upper.a});
        area.height -= kThick;
    }
    if (lower != upper)
        painter.Gradient(area, lower, upper, radius);
    else if (radius > 0)
        painter.RoundRectangle(area, radius, upper);
    else
        painter.Rectangle(area, upper);
}

}  // namespace talvenor
