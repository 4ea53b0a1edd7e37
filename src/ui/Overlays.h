#pragma once

#include "engine/scene/Component.h"
#include "ui/UIManager.h"

namespace talvenor {

class FadeScreen;
class UIFloatingText;
class UIMessageBox;
class UINotification;

/// What lies over every scene and dialog, such as the loading wheel and questions.
class Overlays : public Component, public UIManager {
public:
    /// Makes the canvas, which stays when the scene changes.
    static void Open();

    Ref<SceneObject> Loading;
    Ref<UIFloatingText> uiFloatingText;
    Ref<UINotification> uiNotificationManager;
    Ref<UIMessageBox> messageBox;
    Ref<FadeScreen> fxFadeUI;

    void ShowLoading(StepOwner waiting = kForever) override;
    void HideLoading(StepOwner waiting = kForever) override;
    void Show(MessageBox::MessageItem message) override;
    void HideAllActiveMessageBox() override;
    bool IsShowingTopUI() const override;
    using UIManager::AddFloatingText;
    void AddFloatingText(std::string_view message, FloatingType type, Vector2 position = {0, 0},
                         float duration = 0, float fontSize = 40) override;

    void AddNotifyMessage(std::string_view message, NotificationType type) override;
    void HideNotifyMessage() override;
    void ShowFadeUI(std::string_view content, std::function<void()> OnLoadContent,
                    std::function<void()> OnCompleted = {}) override;

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void FollowTouches();

    float curTimeOutLoading_ = 0;
    bool firstInteract_ = false;  // the first touch on a button has been reported
};

}  // namespace talvenor
