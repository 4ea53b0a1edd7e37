#include "ui/UIFloatingText.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/describe/Describe.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "ui/UIManager.h"

namespace talvenor {

/// Returns how long it takes to read a text. The width suits all languages, because a language with fewer
/// characters has wider ones.
static float SecondsToRead(const Label& text) {
    constexpr float kWidthPerSecond = 7.5f;  // in font sizes; about 15 Latin letters
    return text.PreferredSize().x / text.FontSize() / kWidthPerSecond;
}

DESCRIBE(UIFloatingText,
         MEMBERS(maxInstance, durationText, durationAlphaStart, moveOffSetY, normalColor, warningColor,
                 errorColor, greenColor));

void UIFloatingText::AddText(std::string_view message, Vector2 startPos, FloatingType type, float duration,
                             float textSize) {
    if (duration > 0) durationText = duration;
    const Ref<SceneObject> same = FindRising(message);  // a repeated text starts again
    const Ref<SceneObject> object = same ? same : FindFree();
    Tween::StopAll(object);
    Label& text = *object->Get<Label>();
    text.SetText(message);
    text.SetFontSize(textSize);
    const Color* colors[] = {&normalColor, &warningColor, &errorColor, &greenColor};
    if (const auto i = static_cast<size_t>(type); i < std::size(colors)) text.SetColor(*colors[i]);
    Box& box = text.GetBox();
    box.SetAnchoredPosition(startPos);
    object->MoveToBack();  // the last child lies over the others
    const float seconds = std::max(durationText, SecondsToRead(text));
    // Moves it by steps and not to a place, because it may have to make room for the next text.
    const auto rise = [&box, risen = 0.0f](float way) mutable {
        box.SetAnchoredPosition(box.AnchoredPosition() + Vector2(0, way - std::exchange(risen, way)));
    };
    Tween::To<float>(
        object, [] { return 0.0f; }, rise, moveOffSetY, seconds)
        .Unscaled()
        .OnComplete([object] { object->SetActive(false); });
    if (same) return;
    auto& group = Owner().GetOrAdd<GroupAlpha>();
    Tween::StopAll(&group);
    group.alpha = 0;
    Tween::FadeTo(Ref(&group), 1, durationAlphaStart).Unscaled();
    object->SetActive(true);
}

/// Moves each text above the next one, which would cover it if both came in quick succession.
void UIFloatingText::OnLateFrame() {
    float top = std::numeric_limits<float>::lowest();
    for (int i = Owner().ChildCount() - 1; i >= 0; --i) {
        if (!Owner().Child(i)->IsActive()) continue;
        Box& text = *Owner().Child(i)->Get<Box>();
        const float covered = std::max(0.0f, top - text.OffsetMin().y);
        text.SetAnchoredPosition(text.AnchoredPosition() + Vector2(0, covered));
        top = text.OffsetMax().y;
    }
}

Ref<SceneObject> UIFloatingText::FindRising(std::string_view message) const {
    for (int i = 0; i < Owner().ChildCount(); ++i)
        if (const Ref<SceneObject> text = Owner().Child(i);
            text->IsActive() && text->Get<Label>()->GetText() == message)
            return text;
    return nullptr;
}

Ref<SceneObject> UIFloatingText::FindFree() {
    const auto height = [](const Ref<SceneObject>& text) { return text->Get<Box>()->AnchoredPosition().y; };
    Ref<SceneObject> highest;
    for (int i = 0; i < maxInstance; ++i) {
        if (i == Owner().ChildCount()) return SceneObject::Copy(Owner().Child(0), &Owner());
        const Ref<SceneObject> text = Owner().Child(i);
        if (!text->IsActive()) return text;
        if (!highest || height(text) > height(highest)) highest = text;
    }
    return highest;
}

}  // namespace talvenor
