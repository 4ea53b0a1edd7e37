#include "app/tutorial/PopupGuide.h"

#include <algorithm>

#include "app/tutorial/TutorialMarkers.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/BoxCollider.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TouchHandlers.h"
#include "heroes/collection/DialogLoadModelComponent.h"

namespace talvenor {

DESCRIBE(GuideContent,
         MEMBERS(content, viewPort, nameFocusObject, is3DObject, isScrollItem, showHandGuide,
                 requiredClickedFocusObject, useDimOverlay, fadeDuration, useLargeCharacterTutorial,
                 useEscapeKey));
DESCRIBE(PopupGuide,
         MEMBERS(txtContent, rectTransContent, imgDim, imgTutorialChar, imgTutorialCharLarge, handGuide,
                 txtContinue), Operation<&Self::OnClickedDialog>());

// Dialogs are drawn in layer 10 and the guide in layer 15. Message boxes lie above both.
static constexpr int kFocusLayer = 16;
static constexpr float kFade = 0.15f;
static constexpr float kSecondTapSeconds = 0.35f;  // seconds within which a second tap is ignored

void PopupGuide::OnCreated() {
    imgTutorialChar->speaks = imgTutorialCharLarge->speaks = false;
    dimAlpha_ = imgDim->Alpha();
    imgDim->SetAlpha(0);
    Hide();
}

void PopupGuide::Hide() {
    ClearFocus();
    HideHandGuide();
    FadeOutShade(kFade);
    onAcknowledged_ = {};
    rectTransContent->SetActive(false);
}

void PopupGuide::Show(const GuideContent& param, std::function<void()> acknowledged) {
    ClearFocus();
    HideHandGuide();
    IgnoreStrayTouches(&Owner());
    param_ = param;
    shownAt_ = Clock::UnscaledTime();
    onAcknowledged_ = std::move(acknowledged);
    imgTutorialChar->Owner().SetActive(!param.useLargeCharacterTutorial);
    imgTutorialCharLarge->Owner().SetActive(param.useLargeCharacterTutorial);
    ShowHint(param.content, Screen::Size() * param.viewPort * 0.5f);
    txtContinue->SetActive(!param.requiredClickedFocusObject);
    // Makes the shade no button then, or else a finger that just misses the focused object would press it.
    imgDim->Owner().Get<Button>()->SetEnabled(!param.requiredClickedFocusObject);
    Tween::StopAll(imgDim);
    if (!param.useDimOverlay) imgDim->SetAlpha(0);
    imgDim->Owner().SetActive(true);
    if (!param.nameFocusObject.empty()) {
        const Ref<SceneObject> object = Scenes::Find(param.nameFocusObject);
        if (!object) {  // skips the text, or the player would be stuck
            LogError("Cannot find object with name = {}", param.nameFocusObject);
            return Acknowledge();
        }
        Focus(object);
    }
    if (!param.useDimOverlay) return;
    if (param.fadeDuration > 0)
        Tween::FadeTo(imgDim, dimAlpha_, param.fadeDuration).Unscaled();
    else
        imgDim->SetAlpha(dimAlpha_);
}

void PopupGuide::ShowHint(std::string_view text, Vector2 position) {
    rectTransContent->SetActive(!text.empty());
    txtContinue->SetActive(false);
    if (text.empty()) return;
    txtContent->SetText(Translate("Tutorial/" + std::string(text)));
    rectTransContent->Get<Box>()->SetAnchoredPosition(position);
    constexpr int kDurin = 1;
    for (const auto& speaker : {imgTutorialChar, imgTutorialCharLarge})
        if (speaker->Owner().IsShown()) speaker->LoadModel(kDurin);
}

static bool IsFullyVisible(const Box& box) {
    const Vector2 screen = Screen::Size();
    return std::ranges::all_of(box.WorldCorners(), [&](Vector3 corner) {
        return corner.x >= 0 && corner.y >= 0 && corner.x < screen.x && corner.y < screen.y;
    });
}

void PopupGuide::Focus(const Ref<SceneObject>& object) {
    focusObject_ = object;
    // A tap on the focused object itself answers the text, too.
    btnFocus_ = object->Get<Button>();
    if (btnFocus_) btnFocus_->onClick.Add<&PopupGuide::Acknowledge>(this);
    if (auto* tab = object->Get<Toggle>()) tab->onValueChanged.Add<&PopupGuide::Acknowledge>(this);
    if (param_.requiredClickedFocusObject) {
        if (btnFocus_)
            TutorialMarkers::MakeUsable(*btnFocus_);
        else if (!object->Get<BoxCollider>())
            LogError("Missing Button or Collider FocusObject");
        // Without a shade the player may do other things first.
        imgDim->Owner().SetActive(param_.useDimOverlay);
    }
    if (param_.showHandGuide) ShowHandGuide(object, param_.is3DObject);
    const Box* box = object->Get<Box>();
    if (param_.isScrollItem && box && !IsFullyVisible(*box)) {
        object->MoveToFront();
        ScrollView::ShowTop(object);
    }
    if (!param_.useDimOverlay || param_.is3DObject) return;
    auto& canvas = object->GetOrAdd<Canvas>();
    previousSortingOrder_ = std::exchange(canvas.sortingOrder, kFocusLayer);
}

void PopupGuide::ClearFocus() {
    if (btnFocus_) btnFocus_->onClick.Remove<&PopupGuide::Acknowledge>(this);
    if (auto* tab = focusObject_ ? focusObject_->Get<Toggle>() : nullptr)
        tab->onValueChanged.Remove<&PopupGuide::Acknowledge>(this);
    if (auto* canvas = focusObject_ ? focusObject_->Get<Canvas>() : nullptr;
        canvas && canvas->sortingOrder == kFocusLayer)
        canvas->sortingOrder = previousSortingOrder_;
    btnFocus_ = nullptr;
    focusObject_ = nullptr;
}

/// Fades the shade out. It blocks touches until it is gone.
void PopupGuide::FadeOutShade(float seconds) {
    Tween::StopAll(imgDim);
    Tween::FadeTo(imgDim, 0, seconds).Unscaled().OnComplete([dim = imgDim] {
        dim->Owner().SetActive(false);
    });
}

/// Ignores the second tap of a double tap, because the player can't have read the text that the first tap has
/// opened.
void PopupGuide::OnClickedDialog() {
    if (Clock::UnscaledTime() < shownAt_ + kSecondTapSeconds) return;
    if (!param_.requiredClickedFocusObject) Acknowledge();
}

void PopupGuide::Acknowledge() {
    const auto acknowledged = std::exchange(onAcknowledged_, {});
    if (!acknowledged) return;
    const bool wasTapped = param_.requiredClickedFocusObject;
    ClearFocus();
    HideHandGuide();
    acknowledged();
    if (onAcknowledged_) return;
    // Keeps the shade for a moment, because the next text often comes a frame later. The shade also catches
    // the second tap of a double tap, or else that tap could take the hero off the board again, for example.
    imgDim->Owner().SetActive(true);
    FadeOutShade(wasTapped ? kSecondTapSeconds : kFade);
}

void PopupGuide::OnFrame() {
    if (param_.useEscapeKey && Input::IsPressed(Key::Escape)) Acknowledge();
    if (!IsAsking() || !param_.requiredClickedFocusObject) return;
    if (!focusObject_ || !focusObject_->IsShown()) return Acknowledge();  // nobody could tap it any more
    if (btnFocus_) return;
    const auto touches = Input::Touches();
    if (touches.empty() || touches[0].phase != Touch::Phase::Began) return;
    const auto hits = BoxCollider::At(touches[0].position);
    if (hits.empty() || &hits[0].collider->Owner() != focusObject_.Get()) return;
    Acknowledge();
}

void PopupGuide::ShowHandGuide(const Ref<SceneObject>& target, bool is3DObject, Vector2 offset) {
    handTarget_ = target;
    isHandIn3D_ = is3DObject;
    handOffset_ = offset;
}

/// Moves the hand to its target. It isn't a child of the target, or else it would vanish with the dialog that
/// it points at.
void PopupGuide::OnLateFrame() {
    const Camera* camera = isHandIn3D_ ? Camera::Main().Get() : nullptr;
    const bool isSeen = handTarget_ && handTarget_->IsShown() && (camera || !isHandIn3D_);
    handGuide->SetActive(isSeen);
    if (!isSeen) return;
    Vector3 place = handTarget_->transform.Position();
    bool isFromAbove = false;
    if (camera) {
        place = camera->WorldToScreen(place);
    } else if (const Box* box = handTarget_->Get<Box>()) {
        const auto corners = box->WorldCorners();
        const Vector3 size = corners[2] - corners[0];
        place = corners[0] + size / 2.0f;
        isFromAbove = place.y < handGuide->Get<Box>()->Area().height;
        // Leaves the word of a wide button free, and the middle of a picture.
        place.x += std::max(0.0f, size.x - size.y) / 2;
        place.y += (isFromAbove ? 1 : -1) * size.y / 4;
    }
    handGuide->transform.SetLocalScale({1, isFromAbove ? -1 : 1, 1});
    handGuide->transform.SetPosition({Vector2(place) + handOffset_, 0});
}

}  // namespace talvenor
