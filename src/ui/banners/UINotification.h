#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"

namespace talvenor {

enum class NotificationType : int;

/// Short notices over every screen. System messages run across a strip, one after the other; alerts drop down
/// in a panel, and a tap on one calls its `action`.
class UINotification : public Component {
public:
    Ref<SceneObject> horizontalRectPanel, verticalRectPanel;
    Ref<Label> lblMessageHorizontal, lblMessageVertical;
    float systemMoveSpeed = 200;  // units a second
    float alertHeight = 80;       // how far the panel comes down
    float alertTimeShow = 1;      // seconds for each

    void AddMessage(std::string_view msg, NotificationType type, std::function<void()> action = {});
    void HideAllAlert();
    void OnAlertClick();

    void OnCreated() override;
    void OnFrame() override;

private:
    struct Alert {
        std::string message;
        std::function<void()> action;
    };
    void ShowAlerts(float seconds);
    void ShowSystemMessages(float seconds);
    void SetStartPosition();
    float WayToTheEnd() const;

    std::deque<std::string> SystemMessages_;
    std::deque<Alert> AlertMessages_;
    float alertTimeLeft_ = 0;  // below 0: the panel has to go up
};

}  // namespace talvenor
