#include "social/clan/UIClanApplicationComp.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "model/social/ClanPlayer.h"
#include "social/SocialSignals.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(UIClanApplicationComp, Extends<PlayerRow>(), MEMBERS(txtTimeSent),
         Operation<&Self::OnAcceptClicked>(), Operation<&Self::OnIgnoreClicked>());

void UIClanApplicationComp::LoadUI(std::shared_ptr<ClanApplication> application) {
    clanApp_ = std::move(application);
    PublicPlayer player = PublicPlayer::Of(*clanApp_);
    player.status = std::nullopt;  // not known
    Show(player);
    txtTimeSent->SetText(
        GameUtils::GetStringTimeByTotalSecondsForChat(UtcTime::CurrentSeconds() - clanApp_->timeSent));
}

void UIClanApplicationComp::OnAcceptClicked() {
    Messages::Send(MessageType::OnAcceptMember, clanApp_->playFabId);
}
void UIClanApplicationComp::OnIgnoreClicked() {
    Messages::Send(MessageType::OnIgnoreMember, clanApp_->playFabId);
}

}  // namespace talvenor
