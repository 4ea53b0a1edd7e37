#include "ui/Dialogs.h"

#include <algorithm>
#include <vector>

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Templates.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TouchHandlers.h"
#include "foundation/SessionReset.h"
#include "ui/ActionBackUI.h"
#include "ui/Afterimage.h"
#include "ui/ShowsBattlefield.h"
#include "ui/UIDialog.h"
#include "ui/UIManager.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

// Sorting order of a fading shade: between the dialogs' canvas (10) and what lies over all dialogs (20).
static constexpr int kFadingShadeOrder = 11;

DESCRIBE(Dialogs, MEMBERS(modelOverlay, overlayTime));

void Dialogs::Open() {
    SceneObject::Copy(Resources::Load<SceneObject>("Dialogs/Dialogs"))->KeepBetweenScenes();
}

void Dialogs::OnCreated() {
    instance = this;
    rectView = &Owner();
    OnSessionReset().Add<&Dialogs::DestroyAllDialogsLoaded>(this);
}
void Dialogs::OnDestroyed() {
    if (instance == this) instance = nullptr;
}

/// Puts an element directly below another one, wherever it was before.
static void MoveBelow(SceneObject& moved, const SceneObject& target) {
    const int from = moved.SiblingIndex(), to = target.SiblingIndex();
    moved.SetSiblingIndex(from < to ? to - 1 : to);
}

void Dialogs::ShowDialog(UIDialogName name, std::any parameter, bool useMockup) {
    if (isHidingAll_) return;
    const Ref<UIDialog> dialog = GetDialogFromCacheOrCreateDefault(name);
    if (!dialog) return;
    const bool opens = dialog->state == DialogState::None || dialog->state == DialogState::Hidden;
    if (opens) {
        dialog->Take(std::move(parameter), useMockup);
        ScrollView::ResetAll(dialog->Owner());  // first, because a page may scroll as soon as it is enabled
        PutInPlace(*dialog);
    }
    const auto isModal = [](const UIDialog& other) { return other.isModelDialog; };
    if (dialog->isModelDialog && (opens || FrontMost(isModal) == dialog)) DarkenBelow(dialog);
    if (opens) Show(*dialog);
    OnShowDialog(name);
}

Ref<UIDialog> Dialogs::GetDialogFromCacheOrCreateDefault(UIDialogName name) {
    const Ref<UIDialog> known = DialogState_.Get(name);
    if (known && !known->Owner().IsDying()) return known;
    const Ref<UIDialog> dialog = CreateDefault(name);
    if (!dialog) return nullptr;
    DialogState_[name] = dialog;
    dialog->dialogName = name;
    dialog->canvasGroup = &dialog->Owner().GetOrAdd<GroupAlpha>();
    dialog->Owner().GetOrAdd<ActionBackUI>();
    Guarded("a dialog's Init", [&] { dialog->Init(); });
    UINotificationManager::AddChildsNotiComponent(&dialog->Owner());
    dialog->Owner().SetActive(false);
    return dialog;
}

Ref<UIDialog> Dialogs::CreateDefault(UIDialogName name) {
    const std::string path = "Dialogs/" + std::string(ToString(name));
    const auto designed = Resources::Load<SceneObject>(path);
    if (!designed) {
        UIManager::Instance().AddFloatingText(Translate("UI_COMING_SOON"));
        return LogError("{} not found!", path), nullptr;
    }
    if (!designed->Get<UIDialog>()) return LogError("{} doesn't have component UIDialog!", path), nullptr;
    return SceneObject::Copy(designed, &Owner())->Get<UIDialog>();
}

/// Moves a dialog over all others, except for those that are always on top.
void Dialogs::PutInPlace(UIDialog& dialog) {
    dialog.MoveFront();
    if (!dialog.alwaysOnTop) {
        for (int i = 0; i < Owner().ChildCount(); ++i) {
            const Ref<SceneObject> other = Owner().Child(i);
            const auto* onTop = other->IsActive() ? other->Get<UIDialog>() : nullptr;
            if (!onTop || !onTop->alwaysOnTop) continue;
            MoveBelow(dialog.Owner(), *other);
            break;
        }
    }
    dialog.Owner().SetActive(true);
}

static void MoveIn(UIDialog& dialog) {
    const Ref<SceneObject> object = &dialog.Owner();
    Tween::CompleteAll(object);  // it may still be moving from the last time
    Transform& transform = object->transform;
    const Vector3 place = transform.LocalPosition(), scale = transform.LocalScale();
    transform.SetLocalPosition(place + dialog.beginShowPosition);
    transform.SetLocalScale(scale * dialog.beginShowScale);
    dialog.canvasGroup->alpha = 0;
    Tween::StopAll(dialog.canvasGroup);
    Tween::FadeTo(dialog.canvasGroup, 1, dialog.showTime).Unscaled();
    Tween::MoveLocallyTo(object, place, dialog.showTime).Unscaled();
    Tween::ScaleTo(object, scale, dialog.showTime).Unscaled();
}

/// Returns true for a page, which hides all that lies below it. A card doesn't, and grows as it opens.
static bool IsPage(const SceneObject& object) {
    const auto* dialog = object.Get<UIDialog>();
    return dialog && !dialog->isModelDialog && dialog->beginShowScale == Vector3(1);
}
static bool HidesAllBelow(const UIDialog& dialog) {
    return IsPage(dialog.Owner()) && !dialog.Owner().Get<ShowsBattlefield>();
}

void Dialogs::Show(UIDialog& dialog) {
    if (dialog.showTime > 0) MoveIn(dialog);
    if (pageLeftAt_ == Clock::Frame() && HidesAllBelow(dialog)) dialog.CanvasAlpha(1);
    IgnoreStrayTouches(&dialog.Owner());
    dialog.state = DialogState::Showing;
    const bool isComplete = Guarded("a dialog's Shown", [&] { dialog.Shown(); });
    dialog.state = DialogState::Shown;
    // Closes a dialog whose Shown() has failed, because a tap on it could end the game.
    if (std::exchange(dialog.closesAtOnce, false) || !isComplete) return HideDialog(dialog.dialogName);
    if (const auto callback = dialog.callbackWhenShown) callback();
}

void Dialogs::HideDialog(UIDialogName name) {
    const Ref<UIDialog> dialog = DialogState_.Get(name);
    if (dialog && dialog->state == DialogState::Showing) return void(dialog->closesAtOnce = true);
    if (dialog) Hide(*dialog);
    const Ref<UIDialog> next = FrontMost([&](const UIDialog& other) { return other.dialogName != name; });
    DarkenBelow(next && next->Owner().Get<ShowsBattlefield>() ? nullptr : next);
    OnCloseDialog(name);
}

void Dialogs::Hide(UIDialog& dialog) {
    if (dialog.state != DialogState::None && dialog.state != DialogState::Shown) return;
    dialog.state = DialogState::Hiding;
    dialog.StopRoutines();
    const Ref<UIDialog> front = PageInFront();
    const bool isCovered = front && front->Owner().SiblingIndex() > dialog.Owner().SiblingIndex();
    if (HidesAllBelow(dialog)) {
        // Only this page fades if another one takes its place. If both faded, what lies below would show
        // through.
        pageLeftAt_ = Clock::Frame();
        const auto next = FrontMost(&HidesAllBelow);
        if (next && next->canvasGroup->alpha == 0) next->CanvasAlpha(1);
    }
    auto* animator = dialog.Owner().Get<Animator>();
    if (!animator && !isCovered)
        Afterimage::Leave(dialog.Owner(), dialog.hideTime, dialog.beginShowScale.x, Afterimage::kOverDialogs);
    Guarded("a dialog's Hidden", [&] { dialog.Hidden(); });
    if (!animator) return EndHiding(dialog);
    if (animator->IsIn("Open")) animator->Play("Close");
    AfterUnscaled(dialog.hideTime, &dialog, [this, &dialog] { EndHiding(dialog); });
}

Ref<UIDialog> Dialogs::PageInFront() const {
    return FrontMost(
        [](const UIDialog& dialog) { return dialog.canvasGroup->alpha >= 1 && HidesAllBelow(dialog); });
}

void Dialogs::EndHiding(UIDialog& dialog) {
    dialog.state = DialogState::Hidden;
    dialog.Owner().SetActive(false);
    if (dialog.hideAction == HideAction::Destroy) Destroy(&dialog.Owner());
}

void Dialogs::DestroyDialog(UIDialogName name) {
    const Ref<UIDialog> dialog = DialogState_.Get(name);
    DarkenBelow(
        FrontMost([&](const UIDialog& other) { return other.isModelDialog && other.dialogName != name; }));
    if (dialog) DestroyNow(&dialog->Owner());
}

/// Closes all dialogs except `kept`. Ignores ShowDialog meanwhile, because some dialogs reopen the previous
/// one when they close.
void Dialogs::HideAllDialogsWithException(std::span<const UIDialogName> kept) {
    isHidingAll_ = true;
    std::vector<Ref<UIDialog>> all;  // from the lowest one up, so that covered ones close unseen
    for (int i = 0; i < Owner().ChildCount(); ++i) all.push_back(Owner().Child(i)->Get<UIDialog>());
    for (const Ref<UIDialog>& dialog : all)
        if (dialog && dialog->Owner().IsActive() && !std::ranges::count(kept, dialog->dialogName))
            HideDialog(dialog->dialogName);
    isHidingAll_ = false;
}

void Dialogs::DestroyAllDialogsLoaded() {
    const auto all = std::exchange(DialogState_, kEmpty);
    for (const auto& [name, dialog] : all)
        if (dialog) Destroy(&dialog->Owner());
    DarkenBelow(nullptr);
}

template <class Test>
Ref<UIDialog> Dialogs::FrontMost(const Test& test) const {
    for (int i = Owner().ChildCount(); i-- > 0;) {
        const Ref<SceneObject> child = Owner().Child(i);
        auto* dialog = child->IsActive() ? child->Get<UIDialog>() : nullptr;
        if (dialog && dialog->state != DialogState::Hiding && test(*dialog)) return dialog;
    }
    return nullptr;
}

/// Puts the shade directly below `dialog`, or removes it if there is none. The shade changes as softly as
/// dialogs come and go.
void Dialogs::DarkenBelow(const Ref<UIDialog>& dialog) {
    const bool stays = dialog && modelOverlay->IsActive();
    const int before = modelOverlay->SiblingIndex();
    const Ref<SceneObject> above = before + 1 < Owner().ChildCount() ? Owner().Child(before + 1) : nullptr;
    const Ref<UIDialog> page = PageInFront();
    const bool isCovered = (above && IsPage(*above)) || (page && page->Owner().SiblingIndex() > before);
    const bool wasSeen = modelOverlay->IsActive() && !isCovered;
    if (dialog) MoveBelow(*modelOverlay, dialog->Owner());
    const int now = modelOverlay->SiblingIndex();
    if (stays && (now == before || (now < before && !wasSeen))) return;
    if (stays && wasSeen && now > before) return Afterimage::Leave(*above, overlayTime, 1, kFadingShadeOrder);
    if (wasSeen) Afterimage::Leave(*modelOverlay, overlayTime, 1, kFadingShadeOrder);
    modelOverlay->SetActive(static_cast<bool>(dialog));
    if (!dialog) return;
    const Ref<GroupAlpha> shade = &modelOverlay->GetOrAdd<GroupAlpha>();
    Tween::StopAll(shade);
    shade->alpha = overlayTime > 0 ? 0 : 1;
    if (overlayTime > 0) Tween::FadeTo(shade, 1, overlayTime).Unscaled();
}

Ref<UIDialog> Dialogs::GetTopDialogShowing() const {
    for (int i = Owner().ChildCount(); i-- > 0;)
        if (Owner().Child(i)->IsActive())
            if (auto* dialog = Owner().Child(i)->Get<UIDialog>()) return dialog;
    return nullptr;
}

}  // namespace talvenor
