#include "ui/UIFloatingText.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"

namespace talvenor {

DESCRIBE(UIFloatingText, Member<&Self::maxInstance>(), Member<&Self::durationText>(),
         Member<&Self::durationAlphaStart>(), Member<&Self::moveOffSetY>());

void UIFloatingText::AddText(std::string_view message, Vector2 startPos, FloatingType type, float duration,
                             float textSize) {
    if (duration > 0) durationText = duration;
    const Ref<Label> text = FindFree();
    const Ref<SceneObject> object = &text->Owner();
    text->SetText(message);
    text->SetFontSize(textSize);
    text->SetColor(type == FloatingType::ERROR     ? Color{1, 0.3f, 0.25f}
                   : type == FloatingType::WARNING ? Color{1, 0.92f, 0.3f}
                                                   : Color{0.4f, 1, 0.4f});
    text->GetBox().SetAnchoredPosition(startPos);
    object->MoveToBack();
    object->SetActive(true);
    Tween::MoveLocallyTo(object, Axis::Y, object->transform.LocalPosition().y + moveOffSetY, durationText)
        .Unscaled()
        .OnComplete([object] { object->SetActive(false); });
    text->SetAlpha(0);
    Tween::FadeTo(text, 1, durationAlphaStart).Unscaled();
}

/// The first child is the oldest: each new text goes behind the others.
Ref<Label> UIFloatingText::FindFree() {
    for (int i = 0; i < Owner().ChildCount(); ++i)
        if (!Owner().Child(i)->IsActive()) return Owner().Child(i)->Get<Label>();
    if (Owner().ChildCount() < maxInstance)
        return SceneObject::Copy(Owner().Child(0), &Owner())->Get<Label>();
    const Ref<Label> oldest = Owner().Child(0)->Get<Label>();
    Tween::StopAll(oldest);
    Tween::StopAll(&oldest->Owner());
    return oldest;
}

}  // namespace talvenor
