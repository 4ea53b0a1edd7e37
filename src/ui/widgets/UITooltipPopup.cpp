#include "ui/widgets/UITooltipPopup.h"

#include "assets/SpriteResource.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Screen.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rows.h"
#include "foundation/ZKSceneManager.h"
#include "ui/UIDialogManager.h"

namespace talvenor {

DESCRIBE(UITooltipPopup,
         MEMBERS(content, txt_title, txt_content, txt_bottomContent, iconTitle, iconHolder, ArtifactToolTip,
                 topArrow, botArrow, closeBtn, disableCloseBtn, showHideTime, yOffSet),
         Operation<&Self::HidePopup>());

void UITooltipPopup::OnCreated() {
    content->Owner().SetActive(false);
    closeBtn->SetActive(false);
    ArtifactToolTip->SetActive(false);
}

void UITooltipPopup::OnFirstFrame() {
    UIDialogManager& dialogs = UIDialogManager::Instance();
    dialogs.OnShowDialog.Add<&UITooltipPopup::OnPageChanged>(this);
    dialogs.OnCloseDialog.Add<&UITooltipPopup::OnPageChanged>(this);
    Messages::Listen<&UITooltipPopup::OnPageChanged>(MessageType::OnSceneLoaded, this);
}

void UITooltipPopup::OnPageChanged() {
    if (closeBtn->IsActive()) HidePopup();  // or else it is closing already
}

/// Returns the bubble's vertical pivot, which makes it hang below its place or stand above it.
static float PivotFor(UITooltipPopup::ShowDirection direction, float below, float above) {
    return direction == UITooltipPopup::ShowDirection::Upper ? below : above;
}

Vector2 UITooltipPopup::ViewportPointOf(const SceneObject& widget) {
    return Vector2(widget.transform.Position()) / Screen::Size();
}

void UITooltipPopup::ShowTooltip(std::string_view key_title, std::string_view key_content,
                                 Vector2 viewportPoint, ShowDirection direction) {
    constexpr float kNeeded = 0.15f;  // of the screen's height, for a bubble that hangs down
    if (viewportPoint.y < kNeeded) direction = ShowDirection::Lower;
    ShowPopup(key_title.empty() ? "" : Translate(key_title), Translate(key_content), viewportPoint,
              direction);
}

void UITooltipPopup::ShowPopup(std::string_view title, std::string_view text, Vector2 viewportPoint,
                               ShowDirection direction, std::string_view bottomContent) {
    Fill(title, text, bottomContent);
    Place(viewportPoint, direction, PivotFor(direction, 1, -0.5f));
    Open();
}

void UITooltipPopup::ShowPopup(std::string_view title, std::string_view text, Vector2 viewportPoint,
                               ShowDirection direction, std::string_view titleIcon,
                               const std::vector<PictureRef>& icons, const std::vector<bool>& iconGrey) {
    Fill(title, text);
    SetPrefabHolder(true);
    iconTitle->SetText(titleIcon);
    Rows(iconHolder, icons.size(), [&](int i, SceneObject& cell) {
        const size_t place = i;
        auto* icon = cell.FindChild("Avt")->Get<Image>();
        icon->SetPicture(icons[place]);
        const bool isGrey = place < iconGrey.size() && iconGrey[place];
        icon->SetMaterial(isGrey ? SpriteResource::UIGrayScale : nullptr);
    });
    Place(viewportPoint, direction, PivotFor(direction, 1, -0.5f));
    Open();
}

void UITooltipPopup::ShowPopup(std::string_view text, const SceneObject& objPosition,
                               ShowDirection direction) {
    Fill("", text);
    Place(ViewportPointOf(objPosition), direction, PivotFor(direction, 1.2f, 0));
    Open();
}

void UITooltipPopup::ShowPopup(std::string_view text, const Box& objPosition, ShowDirection direction) {
    Fill("", text);
    content->SetPivot({content->Pivot().x, PivotFor(direction, 1.2f, 0)});
    content->SetAnchoredPosition(objPosition.AnchoredPosition());
    Open();
}

Ref<SceneObject> UITooltipPopup::ShowCard() {
    ArtifactToolTip->SetActive(true);
    closeBtn->SetActive(true);
    closeBtn->GetOrAdd<GroupAlpha>().takesTouches = true;
    return ArtifactToolTip;
}

void UITooltipPopup::Fill(std::string_view title, std::string_view text, std::string_view bottomContent) {
    txt_title->Owner().SetActive(!title.empty());
    txt_title->SetText(title);
    txt_content->SetText(text);
    txt_bottomContent->Owner().SetActive(!bottomContent.empty());
    txt_bottomContent->SetText(bottomContent);
    SetPrefabHolder(false);
}

void UITooltipPopup::SetPrefabHolder(bool enable) {
    iconTitle->Owner().SetActive(enable);
    iconHolder->SetActive(enable);
}

void UITooltipPopup::Open() {
    const Ref<SceneObject> body = &content->Owner();
    currentSqRunning_.Stop();
    body->SetActive(true);
    closeBtn->SetActive(!disableCloseBtn);
    // Until the bubble has opened, a tap on another icon moves it there.
    closeBtn->GetOrAdd<GroupAlpha>().takesTouches = false;
    body->transform.SetLocalScale(Vector3(0));
    currentSqRunning_ = Tween::Sequence(body);
    currentSqRunning_.Append(Tween::ScaleTo(body, 1.1f, showHideTime / 2))
        .Append(Tween::ScaleTo(body, 1, showHideTime / 2))
        .Unscaled()
        .OnComplete([this] { closeBtn->Get<GroupAlpha>()->takesTouches = true; });
}

void UITooltipPopup::HidePopup() {
    const Ref<SceneObject> body = &content->Owner(), card = ArtifactToolTip;
    if (!body->IsActive() && !card->IsActive()) return;
    closeBtn->SetActive(false);
    card->SetActive(false);
    if (!body->IsActive()) return;
    currentSqRunning_.Stop();
    body->transform.SetLocalScale(Vector3(1));
    currentSqRunning_ = Tween::Sequence(body);
    currentSqRunning_.Append(Tween::ScaleTo(body, 1.1f, showHideTime / 2))
        .Append(Tween::ScaleTo(body, 0, showHideTime / 2))
        .Unscaled()
        .OnComplete([body] { body->SetActive(false); });
}

/// Moves the bubble to its place, but keeps it on the screen. Its arrow goes on pointing at the place.
void UITooltipPopup::Place(Vector2 viewportPoint, ShowDirection direction, float pivot) {
    const bool isUpper = direction == ShowDirection::Upper;
    topArrow->Owner().SetActive(isUpper);
    botArrow->Owner().SetActive(!isUpper);
    content->SetPivot({content->Pivot().x, pivot});

    const Vector2 screen = Screen::Size(), place = (viewportPoint - 0.5f) * screen;
    const float limit = std::max(0.0f, screen.x / 2 - content->Width() * content->Pivot().x);
    const float x = std::clamp(place.x, -limit, limit);
    Box& arrow = isUpper ? *topArrow : *botArrow;
    arrow.SetAnchoredPosition({place.x - x, arrow.AnchoredPosition().y});
    content->SetAnchoredPosition({x, place.y - yOffSet});
}

}  // namespace talvenor
