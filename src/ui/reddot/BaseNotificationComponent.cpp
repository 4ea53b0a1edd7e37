#include "ui/reddot/BaseNotificationComponent.h"

#include "data/ClientDataPlayer.h"
#include "engine/describe/Describe.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

DESCRIBE(BaseNotificationComponent, Member<&Self::typeNoti>());

ClientDataPlayer* AbstractNoticeComponent::player() { return ClientDataPlayer::PlayerMe(); }

void BaseNotificationComponent::OnFirstFrame() {
    if (IsNoticeable()) UINotificationManager::AddNotificationComponent(this);
}

}  // namespace talvenor
