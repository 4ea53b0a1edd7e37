#pragma once

#include "engine/scene/Component.h"
#include "ui/UIManager.h"

namespace talvenor {

class Message;
class UIFloatingText;
class UIMessageBox;

/// What lies over every scene and dialog: that the game is waiting for a server, short texts, and questions.
class Overlays : public Component, public UIManager {
public:
    /// Makes the canvas, which stays when the scene changes.
    static void Open();

    Ref<SceneObject> Loading;
    Ref<UIFloatingText> uiFloatingText;
    Ref<UIMessageBox> messageBox;

    void ShowLoading() override;
    void HideLoading() override;
    void ShowMessage(std::string message, MessageBox::Callback closed = {}) override;
    void ShowConfirmMessage(std::string message, std::string caption, MessageBox::Callback answered,
                            MessageBox::Buttons buttons) override;
    void HideAllActiveMessageBox() override;
    void AddFloatingText(std::string text) override;

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    // What the older client and its helper report; each leads back to the login.
    void OnNetworkNotAvailable(const Message&);
    void OnNetworkNotReached(const Message&);
    void OnPeerDisconnected(const Message& message);

    float curTimeOutLoading_ = 0;
};

}  // namespace talvenor
