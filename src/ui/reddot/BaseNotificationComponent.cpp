#include "ui/reddot/BaseNotificationComponent.h"

#include "app/menu/NoticeRules.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

DESCRIBE(BaseNotificationComponent, MEMBERS(typeNoti));

ClientDataPlayer* AbstractNoticeComponent::player() { return PlayerMe(); }

bool BaseNotificationComponent::CheckShowNotice() {
    const ClientDataPlayer* me = player();
    if (!me || typeNoti == NoticeType::NONE || typeNoti == NoticeType::CAMPAIGN) return false;
    const bool shows = talvenor::IsNoticeable(typeNoti, *me);
    Owner().SetActive(shows);
    return shows;
}

void BaseNotificationComponent::OnFirstFrame() {
    if (IsNoticeable()) UINotificationManager::AddNotificationComponent(this);
}

}  // namespace talvenor
