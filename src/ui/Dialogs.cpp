#include "ui/Dialogs.h"

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "net/legacy/ZKNetClient.h"
#include "ui/UIDialog.h"

namespace talvenor {

DESCRIBE(UIDialog, Operation<&Self::OnEscapePress>().Button());

void UIDialog::CloseDialog() {
    UIDialogManager::Instance().HideDialog(dialogName);
    if (callbackWhenClose) callbackWhenClose();
}

void Dialogs::Open() {
    const Ref<SceneObject> screen = SceneObject::Create("Dialogs");
    screen->KeepBetweenScenes();
    screen->Add<Canvas>([](Canvas& canvas) { canvas.sortingOrder = 10; });
    screen->Add<Dialogs>();
}

void Dialogs::OnCreated() {
    instance = this;
    ZKNetClient::OnSessionReset().Add<&Dialogs::DestroyAllDialogsLoaded>(this);
}
void Dialogs::OnDestroyed() {
    if (instance == this) instance = nullptr;
}

void Dialogs::ShowDialog(UIDialogName name, std::any parameter) {
    Ref<UIDialog> dialog = dialogs_.Get(name);
    const bool isNew = !dialog;
    if (isNew) {
        const Ref<SceneObject> designed =
            Resources::Load<SceneObject>("Dialogs/" + std::string(ToString(name)));
        const Ref<SceneObject> made = designed ? SceneObject::Copy(designed, &Owner()) : nullptr;
        dialog = made ? made->Get<UIDialog>() : nullptr;
        if (!dialog) return LogError("There is no dialog {}", ToString(name));
        dialog->dialogName = name;
        dialogs_[name] = dialog;
    }
    dialog->Parameter = std::move(parameter);
    dialog->Owner().MoveToBack();
    dialog->Owner().SetActive(true);
    if (isNew) dialog->Init();
    dialog->Shown();
    OnShowDialog(name);
}

void Dialogs::HideDialog(UIDialogName name) {
    const Ref<UIDialog> dialog = dialogs_.Get(name);
    if (!dialog || !dialog->Owner().IsActive()) return;
    dialog->Owner().SetActive(false);
    dialog->Hidden();
    OnCloseDialog(name);
}

void Dialogs::HideAllActiveDialogs() {
    const auto all = dialogs_;
    for (const auto& [name, dialog] : all) HideDialog(name);
}

void Dialogs::DestroyAllDialogsLoaded() {
    const auto all = std::exchange(dialogs_, kEmpty);
    for (const auto& [name, dialog] : all)
        if (dialog) Destroy(&dialog->Owner());
}

Ref<UIDialog> Dialogs::GetTopDialogShowing() const {
    for (int i = Owner().ChildCount(); i-- > 0;)
        if (Owner().Child(i)->IsActive())
            if (auto* dialog = Owner().Child(i)->Get<UIDialog>()) return dialog;
    return nullptr;
}

}  // namespace talvenor
