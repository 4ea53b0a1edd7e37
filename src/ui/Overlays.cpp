#include "ui/Overlays.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "foundation/MessageType.h"
#include "net/legacy/ZKNetClient.h"
#include "ui/UIFloatingText.h"
#include "ui/UIMessageBox.h"

namespace talvenor {
namespace {

constexpr float TIME_OUT_LOADING = 60;  // seconds after which nobody will take the overlay away any more

void BackToLogin(MessageBox::DialogResult) {
    if (Ref<ZKNetClient> client = ZKNetClient::Instance()) client->ManualDisconnect();
    Scenes::Load("scene_login");
}

}  // namespace

DESCRIBE(Overlays, Member<&Self::Loading>(), Member<&Self::uiFloatingText>(), Member<&Self::messageBox>());

void Overlays::Open() {
    const Ref<SceneObject> screen = SceneObject::Copy(Resources::Load<SceneObject>("Dialogs/Overlays"));
    screen->KeepBetweenScenes();
}

void Overlays::OnCreated() {
    instance = this;
    Messages::Listen<&Overlays::OnNetworkNotAvailable>(MessageType::OnNetworkNotAvailable, this);
    Messages::Listen<&Overlays::OnNetworkNotReached>(MessageType::OnNetworkNotReached, this);
    Messages::Listen<&Overlays::OnPeerDisconnected>(MessageType::OnPeerDisconnected, this);
}

void Overlays::OnDestroyed() {
    if (instance == this) instance = nullptr;
}

void Overlays::OnFrame() {
    if (isShowingLoading_ && (curTimeOutLoading_ += Clock::UnscaledFrameTime()) >= TIME_OUT_LOADING)
        HideLoading();
}

void Overlays::ShowLoading() {
    UIManager::ShowLoading();
    curTimeOutLoading_ = 0;
    Loading->SetActive(true);
}

void Overlays::HideLoading() {
    UIManager::HideLoading();
    Loading->SetActive(false);
}

void Overlays::ShowMessage(std::string message, MessageBox::Callback closed) {
    messageBox->Show({.message = std::move(message),
                      .caption = closed ? "" : Translate("UI_NOTICE"),
                      .callback = std::move(closed)});
}

void Overlays::ShowConfirmMessage(std::string message, std::string caption, MessageBox::Callback answered,
                                  MessageBox::Buttons buttons) {
    messageBox->Show({std::move(message), std::move(caption), buttons, std::move(answered)});
}

void Overlays::HideAllActiveMessageBox() { messageBox->HideAllActiveMessageBox(); }

void Overlays::AddFloatingText(std::string text) { uiFloatingText->AddText(text); }

void Overlays::OnNetworkNotAvailable(const Message&) {
    messageBox->Show({.message = Translate("UI_NETWORK_NOT_AVAILABLE"),
                      .caption = Translate("UI_WARNING"),
                      .callback = BackToLogin});
}

void Overlays::OnNetworkNotReached(const Message&) {
    messageBox->Show({.message = Translate("UI_NETWORK_ERROR"), .callback = BackToLogin});
}

void Overlays::OnPeerDisconnected(const Message& message) {
    messageBox->Show({.message = std::string(message.Data<Text>()),
                      .caption = Translate("UI_WARNING"),
                      .callback = BackToLogin});
    HideLoading();
}

}  // namespace talvenor
