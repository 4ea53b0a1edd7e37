#include "ui/banners/UINotification.h"

#include <cmath>

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UINotification,
         MEMBERS(horizontalRectPanel, verticalRectPanel, lblMessageHorizontal, lblMessageVertical,
                 systemMoveSpeed, alertHeight, alertTimeShow), Operation<&Self::OnAlertClick>());

void UINotification::OnCreated() { horizontalRectPanel->SetActive(false); }

/// Moves the panel to `distance` below its place above the upper edge, where it is hidden.
static Tween MoveDown(const Ref<SceneObject>& panel, float distance, float seconds) {
    Tween::StopAll(panel);
    const Ref<Box> box = panel->Get<Box>();
    return Tween::To<Vector2>(
               panel, [box] { return box->AnchoredPosition(); },
               [box](Vector2 place) { box->SetAnchoredPosition(glm::round(place)); }, {0, -distance}, seconds)
        .Unscaled();
}

void UINotification::AddMessage(std::string_view msg, NotificationType type, std::function<void()> action) {
    if (type == NotificationType::System) {
        if (SystemMessages_.empty()) SetStartPosition();
        SystemMessages_.emplace_back(msg);
    } else if (type == NotificationType::Alerts) {
        if (AlertMessages_.empty()) {
            alertTimeLeft_ = alertTimeShow;
            verticalRectPanel->SetActive(true);
            MoveDown(verticalRectPanel, alertHeight, 0.5f).Eased(Ease::Linear);
        }
        AlertMessages_.push_back({std::string(msg), std::move(action)});
    }
}

void UINotification::HideAllAlert() {
    AlertMessages_.clear();
    alertTimeLeft_ = -1;
}

void UINotification::OnAlertClick() {
    LogInfo("Alert clicked!");
    if (AlertMessages_.empty()) return;
    if (const auto action = AlertMessages_.front().action) action();
}

void UINotification::OnFrame() {
    const float seconds = Clock::UnscaledFrameTime();
    ShowAlerts(seconds);
    ShowSystemMessages(seconds);
}

void UINotification::ShowAlerts(float seconds) {
    if (!AlertMessages_.empty()) {
        alertTimeLeft_ -= seconds;
        lblMessageVertical->SetText(AlertMessages_.front().message);
        if (alertTimeLeft_ >= 0) return;
        AlertMessages_.pop_front();
        if (!AlertMessages_.empty()) alertTimeLeft_ = alertTimeShow;
    } else if (alertTimeLeft_ < 0) {
        alertTimeLeft_ = 0;
        MoveDown(verticalRectPanel, 0, 1).Eased(Ease::OutExpo);
    }
}

void UINotification::ShowSystemMessages(float seconds) {
    if (horizontalRectPanel->IsActive() == SystemMessages_.empty())
        horizontalRectPanel->SetActive(!SystemMessages_.empty());
    if (SystemMessages_.empty()) return;
    lblMessageHorizontal->SetText(SystemMessages_.front());
    Box& text = lblMessageHorizontal->GetBox();
    // Runs to the left, or to the right if the strip is mirrored for a language.
    const float direction = text.Pivot().x == 0 ? -1 : 1;
    text.SetAnchoredPosition(text.AnchoredPosition() + Vector2{direction * systemMoveSpeed * seconds, 0});
    if (std::abs(text.AnchoredPosition().x) < WayToTheEnd()) return;
    SystemMessages_.pop_front();
    SetStartPosition();
}

/// Moves the text to where it begins, just out of sight.
void UINotification::SetStartPosition() { lblMessageHorizontal->GetBox().SetAnchoredPosition({0, 0}); }

/// Returns how far the text has to run until all of it has left the strip.
float UINotification::WayToTheEnd() const {
    return horizontalRectPanel->Get<Box>()->Width() + lblMessageHorizontal->PreferredSize().x;
}

}  // namespace talvenor
