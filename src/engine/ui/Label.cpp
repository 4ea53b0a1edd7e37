#include "engine/ui/Label.h"

#include <algorithm>
#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/draw/Material.h"
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"

namespace talvenor {

DESCRIBE(TextStyle, MEMBERS(size, bold, wrap, smallest, outline, drop));
DESCRIBE(Label, Extends<Graphic>(), Member<&Self::term_>("text"), Member<&Self::text_>("shown").NotInJson(),
         Member<&Self::name_>("name"), Member<&Self::iconName_>("icon"), Member<&Self::padding_>("padding"),
         Member<&Self::style_>("style"), Member<&Self::outlineOnPictures_>("outlineOnPictures"),
         Member<&Self::align_>("align"));

namespace {

constexpr float kNameSize = 28, kNameAlpha = 0.72f;
constexpr float kIconSize = 1.35f, kIconGap = 0.3f;  // of the text's size

/// Returns the style of the small name. The name is always white, because dark red or green would be hard to
/// read.
TextStyle NameStyle(float alpha = 1) {
    return {.size = kNameSize, .color = {1, 1, 1, kNameAlpha * alpha}, .wrap = false, .smallest = 22};
}

}  // namespace

const Text& Label::GetText() const {
    if (text_.IsNull() && !term_.empty()) text_ = Translate(term_);
    return text_;
}

void Label::SetText(std::string_view text) {
    const bool isSame = GetText() == text;
    term_ = nullptr;
    if (isSame) return;
    text_ = text;
    Layout::SizeHintChanged(*this);
}

void Label::OnEnabled() {
    if (term_.empty()) return;
    Text text = Translate(term_);  // the language may be another one by now
    if (text == text_) return;
    text_ = std::move(text);
    Layout::SizeHintChanged(*this);
}

void Label::SetIcon(PictureRef picture) {
    if (Icon() == picture) return;
    icon_ = std::move(picture);
    iconName_ = icon_ ? Text(icon_->Name()) : Text();
    Layout::SizeHintChanged(*this);
}

const PictureRef& Label::Icon() const {
    if (!icon_ && !iconName_.empty()) icon_ = Pictures::Find(iconName_);
    return icon_;
}

void Label::OnCopied(const Component& original) {
    Graphic::OnCopied(original);
    icon_ = static_cast<const Label&>(original).icon_;
}

void Label::SetFontSize(float size) {
    if (style_.size == size) return;
    style_.size = size;
    Layout::SizeHintChanged(*this);
}

Vector2 Label::PreferredSize(float width) const {
    Vector2 size = MeasureText(GetText(), style_, width);
    return {std::ceil(size.x), std::ceil(size.y)};
}

float Label::TextWidth() const {
    const float width = PreferredSize().x;
    return name_.empty() ? width : std::max(width, std::ceil(MeasureText(Translate(name_), NameStyle()).x));
}

float Label::IconRoom() const { return !Icon() ? 0 : style_.size * (kIconSize + kIconGap); }

SizeHint Label::SizeHintAlong(int axis) const {
    const float around = 2 * padding_[axis];
    if (axis == 0) {
        const float width = TextWidth(), beside = IconRoom() + around;
        // A text that may shrink needs less room, but only without a name above it, which keeps its size.
        const bool shrinks = name_.empty() && style_.smallest > 0 && style_.smallest < style_.size;
        const float least = std::ceil(width * (shrinks ? style_.smallest / style_.size : 1));
        return {style_.wrap && !Icon() ? 0 : least + beside, width + beside, 0};
    }
    const float room = Owner().Get<Box>()->Width() - IconRoom() - 2 * padding_.x;
    float height = PreferredSize(style_.wrap ? std::max(room, 0.0f) : 0).y;
    if (!name_.empty()) height += std::ceil(MeasureText("A", NameStyle()).y);
    if (Icon()) height = std::max(height, style_.size * kIconSize);
    return {height + around, height + around, 0};
}

bool Label::StandsOnPanel() const {
    for (Ref<SceneObject> at = &Owner(); at; at = at->Parent())
        if (const auto* image = at->Get<Image>(); image && image->IsSeen()) return !image->GetPicture();
    return false;
}

void Label::Paint(Painter& painter, Rect area) {
    if (GetText().empty() && name_.empty() && !Icon()) return;
    area = {area.x + padding_.x, area.y + padding_.y, area.width - 2 * padding_.x,
            area.height - 2 * padding_.y};
    TextStyle style = style_;
    style.color = FinalColor();
    if (outlineOnPictures_.a > 0 && !StandsOnPanel()) style.outline = outlineOnPictures_;
    style.outline.a *= style.color.a;
    style.horizontalAlign = static_cast<TextStyle::HorizontalAlign>(static_cast<int>(align_) % 3);
    style.verticalAlign = static_cast<TextStyle::VerticalAlign>(static_cast<int>(align_) / 3);
    if (GetMaterial() && GetMaterial()->grey > 0) {  // on a button that can't be used now
        style.color.a *= 0.6f;
        style.outline.a = 0;
    }
    if (Icon()) PaintIcon(painter, area, style);
    if (!name_.empty()) PaintName(painter, area, style);
    painter.Text(text_, area, style);
}

/// Paints the icon beside the text. Changes `area` to the room that is left for the text.
void Label::PaintIcon(Painter& painter, Rect& area, TextStyle& style) const {
    const float side = style.size * kIconSize, room = area.width - IconRoom();
    const float width = std::min(room, TextWidth());
    const float share = style.horizontalAlign == TextStyle::HorizontalAlign::Left    ? 0
                        : style.horizontalAlign == TextStyle::HorizontalAlign::Right ? 1
                                                                                     : 0.5f;
    const float left = area.x + (room - width) * share;
    Color color{};
    color.a = style.color.a;
    const bool fromRight = Language::IsRightToLeft();
    const float icon = fromRight ? left + width + IconRoom() - side : left;
    painter.Image(icon_, {icon, area.Center().y - side / 2, side, side}, color);
    area = {fromRight ? left : left + IconRoom(), area.y, width, area.height};
    style.horizontalAlign = fromRight ? TextStyle::HorizontalAlign::Right : TextStyle::HorizontalAlign::Left;
}

void Label::PaintName(Painter& painter, Rect& area, const TextStyle& style) const {
    TextStyle small = NameStyle(style.color.a);
    small.horizontalAlign = style.horizontalAlign;
    small.outline = style.outline;
    if (small.outline.a > 0) small.color.a = style.color.a;  // or the outline would shine through
    const std::string name = Translate(name_);
    const float above = MeasureText(name, small).y;
    const float all = above + MeasureText(text_, style, style.wrap ? area.width : 0).y;
    const float top = std::min(area.Top(), area.Center().y + all / 2);
    painter.Text(name, {area.x, top - above, area.width, above}, small);
    area.height = top - above - area.y;
}

}  // namespace talvenor
