#include "ui/Overlays.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Templates.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selection.h"
#include "engine/ui/TouchHandlers.h"
#include "foundation/ZKSceneManager.h"
#include "ui/ActionBackUI.h"
#include "ui/FadeScreen.h"
#include "ui/UIFloatingText.h"
#include "ui/UIMessageBox.h"
#include "ui/banners/UINotification.h"
#include "ui/widgets/UITooltipPopup.h"

namespace talvenor {
namespace {

constexpr float TIME_OUT_LOADING = 60;  // seconds until the loading wheel hides itself if nobody does

}  // namespace

DESCRIBE(Overlays,
         MEMBERS(Loading, uiFloatingText, uiNotificationManager, messageBox, fxFadeUI, tooltipPopup,
                 rtOverlay, myCamera));

void Overlays::Open() {
    const Ref<SceneObject> screen = SceneObject::Copy(Resources::Load<SceneObject>("Dialogs/Overlays"));
    screen->KeepBetweenScenes();
}

void Overlays::OnCreated() {
    instance = this;
    ZKSceneManager::Init();
}

void Overlays::OnDestroyed() {
    if (instance == this) instance = nullptr;
}

void Overlays::OnFrame() {
    // The back key still closes a message box in a tutorial step that may not be left.
    const bool mayGoBack = (!IsDisableEscape || messageBox->isShown()) && !fxFadeUI->Owner().IsActive();
    if (mayGoBack && Input::IsReleased(Key::Escape)) {
        MarkTouchAnswered();  // so that a question that the key opens can be answered at once
        ActionBackUI::EventBack();
    }
    FollowTouches();
    if (Loading->IsActive() && (curTimeOutLoading_ += Clock::UnscaledFrameTime()) >= TIME_OUT_LOADING)
        EndLoading();
    Loading->SetActive(IsShowingLoading());
}

void Overlays::FollowTouches() {
    const auto touches = Input::Touches();
    if (touches.empty() || touches[0].phase != Touch::Phase::Began) return;
    OnTouchUI();
    const Ref<SceneObject> selected = Selection::Get();
    if (!selected) return;
    if (!firstInteract_ && selected->Get<Button>()) {
        OnFirstObjectInteract(selected);
        firstInteract_ = true;
    }
    OnUIElementInteract(selected);
}

/// Blocks touches at once, but only shows the loading wheel if the answer takes longer.
void Overlays::ShowLoading(StepOwner waiting) {
    constexpr float kPatience = 0.3f, kFadeSeconds = 0.2f;
    curTimeOutLoading_ = 0;
    if (!Loading->IsActive()) {
        const Ref<GroupAlpha> curtain = &Loading->GetOrAdd<GroupAlpha>();
        Tween::StopAll(curtain);
        curtain->alpha = 0;
        Tween::FadeTo(curtain, 1, kFadeSeconds).Delayed(kPatience).Unscaled();
    }
    Loading->SetActive(true);
    UIManager::ShowLoading(waiting);
}

void Overlays::HideLoading(StepOwner waiting) {
    UIManager::HideLoading(waiting);
    Loading->SetActive(IsShowingLoading());
}

void Overlays::Show(MessageBox::MessageItem message) { messageBox->Show(std::move(message)); }

bool Overlays::IsShowingTopUI() const { return messageBox->isShown() || fxFadeUI->Owner().IsActive(); }

void Overlays::HideAllActiveMessageBox() { messageBox->HideAllActiveMessageBox(); }

void Overlays::AddFloatingText(std::string_view message, FloatingType type, Vector2 position, float duration,
                               float fontSize) {
    uiFloatingText->AddText(message, position, type, duration, fontSize);
}

void Overlays::AddNotifyMessage(std::string_view message, NotificationType type) {
    uiNotificationManager->AddMessage(message, type);
}
void Overlays::HideNotifyMessage() { uiNotificationManager->HideAllAlert(); }

void Overlays::ShowFadeUI(std::string_view content, std::function<void()> OnLoadContent,
                          std::function<void()> OnCompleted) {
    fxFadeUI->Show(content, std::move(OnLoadContent), std::move(OnCompleted));
}

}  // namespace talvenor
