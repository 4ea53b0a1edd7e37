#pragma once

#include <deque>
#include <memory>

#include "engine/describe/Enum.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/values/Text.h"

namespace talvenor {

ENUM(DropdownNotiType, int, VICTORY, DEFEAT, CARD_DONATION, CHEST_UNLOCKED, FREE_CHEST)

/// A panel that drops from the upper edge with a message, such as the result of a fight. It is switched off:
/// it only logs that there was a message.
class UIDropdownNotification : public Component {
public:
    struct NotiContent {
        DropdownNotiType notiType{};
        int targetRank = 0;
        Text targetName, message, value;
    };
    using Notification = std::shared_ptr<const NotiContent>;

    Ref<SceneObject> verticalRectPanel;  // what moves
    Ref<Label> lbTargetName, lbMessage, lbValue;
    Ref<Image> iconNoti, iconRank, border;
    Text sp_Defeat, sp_Victory, sp_BorderRed, sp_BorderYellow;
    Ref<SceneObject> trophyGO;
    float moveLocalY = 80;
    float duration = 1;  // from the beginning of the drop until it goes back
    float timeMoveIn = 0.5f, timeMoveOut = 0.5f;
    std::deque<Notification> notifications;

    void AddMessage(const Notification& noti);
    void HideAllAlert();
    void OnAlertClick();
    void DoMoveTween(const Notification& noti);
    void ParseNotiParam(const Notification& noti);

    void OnFirstFrame() override;

private:
    Vector3 hiddenPosition_{0};
};

}  // namespace talvenor
