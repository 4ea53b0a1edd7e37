#include "ui/widgets/UITooltipPopup.h"

#include "engine/describe/Describe.h"
#include "engine/draw/Screen.h"
#include "engine/text/Translate.h"

namespace talvenor {

DESCRIBE(UITooltipPopup, Member<&Self::content>(), Member<&Self::txt_title>(), Member<&Self::txt_content>(),
         Member<&Self::txt_bottomContent>(), Member<&Self::topArrow>(), Member<&Self::botArrow>(),
         Member<&Self::closeBtn>(), Member<&Self::disableCloseBtn>(), Member<&Self::showHideTime>(),
         Member<&Self::yOffSet>(), Operation<&Self::HidePopup>());

void UITooltipPopup::OnCreated() {
    content->Owner().SetActive(false);
    closeBtn->SetActive(false);
}

Vector2 UITooltipPopup::ViewportPointOf(const SceneObject& widget) {
    return Vector2(widget.transform.Position()) / Screen::Size();
}

void UITooltipPopup::ShowTooltip(std::string_view key_title, std::string_view key_content,
                                 Vector2 viewportPoint, ShowDirection direction) {
    ShowPopup(key_title.empty() ? "" : Translate(key_title), Translate(key_content), viewportPoint,
              direction);
}

void UITooltipPopup::ShowPopup(std::string_view title, std::string_view text, Vector2 viewportPoint,
                               ShowDirection direction, std::string_view bottomContent) {
    txt_title->Owner().SetActive(!title.empty());
    txt_title->SetText(title);
    txt_content->SetText(text);
    txt_bottomContent->Owner().SetActive(!bottomContent.empty());
    txt_bottomContent->SetText(bottomContent);
    Place(viewportPoint, direction);

    const Ref<SceneObject> body = &content->Owner();
    currentSqRunning_.Stop();
    body->SetActive(true);
    body->transform.SetLocalScale(Vector3(0));
    currentSqRunning_ = Tween::Sequence(body);
    currentSqRunning_.Append(Tween::ScaleTo(body, 1.1f, showHideTime / 2))
        .Append(Tween::ScaleTo(body, 1, showHideTime / 2))
        .Unscaled()
        .OnComplete([this] { closeBtn->SetActive(!disableCloseBtn); });
}

void UITooltipPopup::HidePopup() {
    const Ref<SceneObject> body = &content->Owner();
    if (!body->IsActive()) return;
    currentSqRunning_.Stop();
    closeBtn->SetActive(false);
    body->transform.SetLocalScale(Vector3(1));
    currentSqRunning_ = Tween::Sequence(body);
    currentSqRunning_.Append(Tween::ScaleTo(body, 1.1f, showHideTime / 2))
        .Append(Tween::ScaleTo(body, 0, showHideTime / 2))
        .Unscaled()
        .OnComplete([body] { body->SetActive(false); });
}

/// The bubble stays on the screen; its arrow goes on pointing at the place.
void UITooltipPopup::Place(Vector2 viewportPoint, ShowDirection direction) {
    const bool isUpper = direction == ShowDirection::Upper;
    topArrow->Owner().SetActive(isUpper);
    botArrow->Owner().SetActive(!isUpper);
    content->SetPivot({content->Pivot().x, isUpper ? 1 : -0.5f});

    const Vector2 screen = Screen::Size(), place = (viewportPoint - 0.5f) * screen;
    const float limit = std::max(0.0f, screen.x / 2 - content->Width() * content->Pivot().x);
    const float x = std::clamp(place.x, -limit, limit);
    Box& arrow = isUpper ? *topArrow : *botArrow;
    arrow.SetAnchoredPosition({place.x - x, arrow.AnchoredPosition().y});
    content->SetAnchoredPosition({x, place.y - yOffSet});
}

}  // namespace talvenor
