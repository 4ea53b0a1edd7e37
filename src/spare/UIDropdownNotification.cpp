/*
 * Moves a panel down and back up, and then goes on with the next queued notification until the
 * queue is empty. ParseNotiParam fills the panel and DoMoveTween only moves it, so the content has
 * to be set first.
 */
#include "spare/UIDropdownNotification.h"

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/time/Tween.h"

namespace talvenor {

DESCRIBE(UIDropdownNotification,
         MEMBERS(verticalRectPanel, lbTargetName, lbMessage, lbValue, iconNoti, iconRank, border, sp_Defeat,
                 sp_Victory, sp_BorderRed, sp_BorderYellow, trophyGO, moveLocalY, duration, timeMoveIn,
                 timeMoveOut), Operation<&Self::OnAlertClick>());

// Both movements are measured from this place, so it has to be stored before the panel first
// moves.
void UIDropdownNotification::OnFirstFrame() {
    hiddenPosition_ = verticalRectPanel->transform.LocalPosition();
}

void UIDropdownNotification::AddMessage(const Notification&) {
    LogError("Temp Disable DropdownNotification");
}

// The queue is emptied first, so that the end of a movement finds nothing more to show.
void UIDropdownNotification::HideAllAlert() {
    notifications.clear();
    Tween::StopAll(verticalRectPanel);
}

void UIDropdownNotification::OnAlertClick() {
    LogInfo("Alert clicked!");
    if (!notifications.empty()) HideAllAlert();
}

void UIDropdownNotification::DoMoveTween(const Notification& noti) {
    verticalRectPanel->SetActive(true);
    Tween::MoveLocallyTo(verticalRectPanel, hiddenPosition_ - Vector3{0, moveLocalY, 0}, timeMoveIn)
        .Eased(Ease::InSine);
    // Set up together with the drop, so the delay also covers it. With the default times the panel
    // is down at 0.5 seconds, starts back at 1 and is hidden at 1.5.
    Tween::MoveLocallyTo(verticalRectPanel, hiddenPosition_, timeMoveOut)
        .Eased(Ease::OutSine)
        .Delayed(duration)
        .OnComplete([this, noti] {
            while (!notifications.empty()) {
                const Notification next = notifications.front();
                notifications.pop_front();
                // The message just shown may still be queued and is skipped. This compares
                // pointers, so another message with equal content is still shown.
                if (next == noti) continue;
                ParseNotiParam(next);
                return DoMoveTween(next);
            }
        });
}

void UIDropdownNotification::ParseNotiParam(const Notification& noti) {
    if (!noti) return LogError("Notification Param Not Defined");
    lbTargetName->SetText(noti->targetName);
    lbMessage->SetText(noti->message);
    lbValue->SetText(noti->value);
    iconRank->Owner().SetActive(true);
    const bool isWon = noti->notiType == DropdownNotiType::VICTORY;
    // Other kinds end here: their texts are set, but icon, border, value color and trophy stay as
    // they were.
    if (!isWon && noti->notiType != DropdownNotiType::DEFEAT) return;
    iconNoti->SetPicture(isWon ? sp_Victory : sp_Defeat);
    border->SetPicture(isWon ? sp_BorderYellow : sp_BorderRed);
    lbValue->SetColor(isWon ? Color{0x88 / 255.f, 1, 0x9c / 255.f} : Color{1, 0x55 / 255.f, 0x55 / 255.f});
    trophyGO->SetActive(true);
}

}  // namespace talvenor
